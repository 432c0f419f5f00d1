// The widget types of old projects: what the values of their lines are in new ones.
#pragma once

#include <QString>
#include <QVector>

struct Respelling
{
    const char *key;
    QString (*convert)(const QString &old);
};

struct NewValue
{
    const char *key, *text;
};

struct OldType
{
    const char *word;
    const char *newWord = word;

    // The keys that the new widget has for the values of the old line, in their order. "-" is a value without
    // a place in the new one, "a/b" one for two places, and "writes" stands for 8 pairs of address and value.
    // Without keys the new line is the old one.
    const char *keys = "";
    QVector<Respelling> respelled = {};
    QVector<NewValue> added = {}; // what old lines lack
    bool emptyName = false;       // an empty user name stays empty

    // Where the new widget has its variable write, and how many writes need no batch.
    const char *writeAddr = "writeAddr";
    int directWrites = 1;
};

const OldType *oldTypeOf(const QString &line); // null when new projects have no counterpart

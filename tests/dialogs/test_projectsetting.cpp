/*
 * Checks the project settings window through its named fields: what it shows and offers, and what
 * settings() would give back. open() puts a fresh dialog into the shared member, and the helpers
 * find(), choose(), timing() and offered() work on that one, so a test has to call open() first.
 * The tests cover settings that must pass through unchanged, the values that follow from the
 * controller, and the question asked about a changed resolution.
 */
#include "dialogs/dialogprojectsetting.h"

#include "dialogproject.h"

#include <QCheckBox>
#include <QComboBox>
#include <QLineEdit>
#include <QListView>

class TestProjectSetting : public QObject
{
    Q_OBJECT

private slots:
    void whatIsOnlyLookedAtStaysAsItIs_data()
    {
        QTest::addColumn<int>("controller");
        for (int controller = 0; controller < 10; ++controller)
            QTest::addRow("controller %d", controller) << controller;
    }

    void whatIsOnlyLookedAtStaysAsItIs()
    {
        QFETCH(int, controller);
        ProjectSettings settings;
        settings.icType = controller;
        // Flash type 1 offers the sizes 9 and 10, and type 0 offers 0 to 8, so 10 and 5 are sizes
        // that the window can show.
        settings.flashType = controller >= 3;
        settings.flashSize = controller >= 3 ? 10 : 5;
        settings.colorOutputIndex = settings.pictureFormat = 1;
        // Choosing a controller sets the byte order, but opening the window must not, so this
        // differs from what a choice would give for some controllers.
        settings.byteSwap = controller == 7;
        settings.hbpd = 88;
        settings.startPage = 1;
        settings.otherLines = QStringList{"Another: 1"};
        open(settings);
        QCOMPARE(settingsText(dialog->settings()), settingsText(settings));
    }

    void controllers()
    {
        open({});
        const auto *list = find<QComboBox>("comboBox_ICType");
        // The :: is needed because this method hides the global list of the same name.
        QCOMPARE(list->count(), int(::controllers.size()));
        for (int position = 0; position < list->count(); ++position)
            QCOMPARE(list->itemText(position), QString(controllerAt(position).name));

        choose("comboBox_ICType", 5);
        QCOMPARE(timing(), QString("140 160 20 20 12 3"));
        QVERIFY(find<QCheckBox>("checkBox_PCLK")->isChecked() &&
                !find<QCheckBox>("checkBox_BGR")->isChecked());
        // A timing typed by hand has to survive the next changes of controller: 88 is still there
        // after two of them, beside the five values filled in.
        find<QLineEdit>("lineEdit_HBPD")->setText("88");
        choose("comboBox_FalshType", 1);
        QCOMPARE(dialog->settings().flashSize, 9);
        QCOMPARE(offered("comboBox_FlhSize"), QString("9 10"));

        choose("comboBox_ICType", 0);
        QVERIFY(find<QCheckBox>("checkBox_PageImageZip")->isEnabled());
        choose("comboBox_ICType", 2);
        QVERIFY(!find<QLineEdit>("lineEdit_HBPD")->isEnabled());
        QVERIFY(!find<QComboBox>("comboBox_FalshType")->isEnabled());
        // Size 9 belongs to flash type 1, which this controller does not allow, so the choice
        // falls back to 3.
        QCOMPARE(dialog->settings().flashSize, 3);
        QCOMPARE(offered("comboBox_FlhSize"), QString("0 1 2 3 4 5 6 7 8"));
        QVERIFY(dialog->settings().byteSwap);

        choose("comboBox_ICType", 8);
        QCOMPARE(timing(), QString("88 160 20 20 12 3"));
        QVERIFY(!dialog->settings().byteSwap);
        QVERIFY(!find<QCheckBox>("checkBox_PageImageZip")->isEnabled());

        ProjectSettings converted; // which knows its panel, but not its controller
        converted.hbpd = 46;
        open(converted);
        choose("comboBox_ICType", 5);
        // One timing that came with the project is enough to keep the other five from being filled
        // in.
        QCOMPARE(timing(), QString("46 0 0 0 0 0"));
    }

    void pictureFormats()
    {
        open({});
        QCOMPARE(offered("comboBox_RGBIF"), QString("0"));
        choose("comboBox_RGBoutput", 1);
        choose("comboBox_RGBIF", 1);
        QCOMPARE(offered("comboBox_RGBIF"), QString("0 1"));
        // Format 1 is offered only with output 1, so going back to output 0 must reset it as well.
        choose("comboBox_RGBoutput", 0);
        QCOMPARE(dialog->settings().pictureFormat, 0);
    }

    void anotherResolution()
    {
        ProjectSettings settings;
        settings.lcdWidth = 800;
        open(settings);
        auto *width = find<QLineEdit>("lineEdit_XSIZE");
        // The same number with a leading zero is no change, so closing asks nothing.
        width->setText("0800");
        dialog->close();
        QVERIFY(!dialog->isVisible());

        dialog->show();
        width->setText("480");
        closeAnswering(QMessageBox::Cancel);
        QVERIFY(dialog->isVisible());
        closeAnswering(QMessageBox::Yes);
        QCOMPARE(dialog->settings().lcdWidth, 480);
        dialog->show();
        // No closes the window too, but returns the width to the 800 it was opened with.
        closeAnswering(QMessageBox::No);
        QCOMPARE(dialog->settings().lcdWidth, 800);

        width->clear(); // a panel without width
        QCOMPARE(dialog->settings().lcdWidth, 800);
    }

private:
    void open(const ProjectSettings &settings)
    {
        // Replacing the dialog deletes the former one, so pointers from find() must not be used
        // across a call of open().
        dialog = std::make_unique<DialogProjectSetting>(settings, QStringList{"Page0000", "Page0001"},
                                                        DialogProjectSetting::Purpose::Change);
        dialog->show();
    }

    template <class Field> Field *find(const char *name) { return dialog->findChild<Field *>(name); }
    void choose(const char *list, int index) { find<QComboBox>(list)->setCurrentIndex(index); }

    void closeAnswering(QMessageBox::StandardButton button)
    {
        whenOpen<QMessageBox>([button](auto &box) { press(box, button); });
        dialog->close();
    }

    QString timing()
    {
        QStringList texts;
        for (const char *field : {"lineEdit_HBPD", "lineEdit_HFPD", "lineEdit_HSPW", "lineEdit_VBPD",
                                  "lineEdit_VFPD", "lineEdit_VSPW"})
            texts += find<QLineEdit>(field)->text();
        return texts.join(u' ');
    }

    // Gives the row numbers a user can choose from. Rows that do not apply are hidden and not
    // removed, so a number means the same entry whatever else is selected.
    QString offered(const char *name)
    {
        auto *list = find<QComboBox>(name);
        QStringList rows;
        for (int row = 0; row < list->count(); ++row)
            if (!qobject_cast<QListView *>(list->view())->isRowHidden(row))
                rows += QString::number(row);
        return rows.join(u' ');
    }

    // Belongs to the test object and outlives a single test, until the next open() replaces it.
    std::unique_ptr<DialogProjectSetting> dialog;
};

QTEST_MAIN(TestProjectSetting)
#include "test_projectsetting.moc"

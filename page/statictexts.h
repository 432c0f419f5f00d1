// Static texts show the project's constant texts and keep a copy of them in their lines.
#pragma once

class OpenPage;

void updateStaticTexts(OpenPage &page); // of all pages, after the constant texts were edited

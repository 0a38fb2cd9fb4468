const { withMainActivity } = require('expo/config-plugins');

const create = 'super.onCreate(null)';
const classStart = 'class MainActivity : ReactActivity() {';

const forgetOldLink = `// Android has ended the app meanwhile: what once opened it has been followed.
    if (savedInstanceState != null) setIntent(android.content.Intent(this, javaClass))`;

const keepNewLink = `
  /** Where it comes before the app's code does, that asks for it here. */
  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`;

/**
 * For an app that Android ended in the background. A link that starts it again was lost, and without one, the link or push by which it
 * had been opened was followed a second time.
 */
module.exports = function keepNewLinks(config) {
  return withMainActivity(config, (project) => {
    const { contents } = project.modResults;
    for (const place of [create, classStart]) if (!contents.includes(place)) throw new Error(`MainActivity has no ${place}`);
    if (!contents.includes(keepNewLink)) {
      project.modResults.contents = contents
        .replace(create, `${forgetOldLink}\n    ${create}`)
        .replace(classStart, `${classStart}${keepNewLink}`);
    }
    return project;
  });
};

const { AndroidConfig, withAndroidManifest, withMainActivity } = require('expo/config-plugins');

const created = 'super.onCreate(null)';
const hideOverlays = `if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.S) window.setHideOverlayWindows(true)`;

/**
 * For what another app on the phone may try: until Android 10, one that names the same task affinity is shown in this one's place when
 * its icon is pressed; and any may draw over it, and so catch or misguide a press.
 */
module.exports = function keepOthersOut(config) {
  const withManifest = withAndroidManifest(config, (project) => {
    AndroidConfig.Manifest.getMainActivityOrThrow(project.modResults).$['android:taskAffinity'] = '';
    AndroidConfig.Permissions.addPermission(project.modResults, 'android.permission.HIDE_OVERLAY_WINDOWS');
    return project;
  });
  return withMainActivity(withManifest, (project) => {
    const { contents } = project.modResults;
    if (!contents.includes(created)) throw new Error(`MainActivity has no ${created}`);
    if (!contents.includes(hideOverlays)) project.modResults.contents = contents.replace(created, `${created}\n    ${hideOverlays}`);
    return project;
  });
};

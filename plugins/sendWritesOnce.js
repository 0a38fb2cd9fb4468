const { copyFileSync, mkdirSync } = require('node:fs');
const { join } = require('node:path');
const { withDangerousMod, withMainApplication } = require('expo/config-plugins');

const start = 'loadReactNative(this)';
const setClient = `com.facebook.react.modules.network.OkHttpClientProvider.setOkHttpClientFactory {
      com.facebook.react.modules.network.OkHttpClientProvider.createClientBuilder()
        .addInterceptor(com.zelvio.network.SentOnce())
        .build()
    }`;

/**
 * Adds SentOnce.kt to the Android build, for all that the app asks of a service. It can go once React Native's own HTTP client no longer
 * repeats a write whose connection breaks. Nor does the client keep answers on the device: no log-out would delete them.
 */
module.exports = function sendWritesOnce(config) {
  const withFile = withDangerousMod(config, [
    'android',
    (project) => {
      const folder = join(project.modRequest.platformProjectRoot, 'app/src/main/java/com/zelvio/network');
      mkdirSync(folder, { recursive: true });
      copyFileSync(join(__dirname, 'SentOnce.kt'), join(folder, 'SentOnce.kt'));
      return project;
    },
  ]);
  return withMainApplication(withFile, (project) => {
    const { contents } = project.modResults;
    if (!contents.includes(start)) throw new Error(`MainApplication has no ${start}`);
    if (!contents.includes(setClient)) project.modResults.contents = contents.replace(start, `${setClient}\n    ${start}`);
    return project;
  });
};

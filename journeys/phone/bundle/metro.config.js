const config = require('../../../metro.config');

const { resolveRequest } = config.resolver;
/** Native libraries that Node has something for. */
const standIns = { 'react-native-keyboard-controller': 'keyboard', 'react-native-quick-crypto': 'crypto' };
const worklets = /^react-native-worklets(\/|$)/;
/** As the library itself has it in its resolver for tests. */
const animations =
  /(^|\/)(initializers|mutables|mappers|ConfigHelper|UpdateLayoutAnimations|useAnimatedRef|useAnimatedStyle|WorkletEventHandler|JSPropsUpdater|updateProps|util|css\/component\/AnimatedComponent)$/;

/** No second engine is here to run animations in: they run in the app's own. */
config.resolver.resolveRequest = (context, name, platform) => {
  if (standIns[name]) return { type: 'sourceFile', filePath: `${__dirname}/${standIns[name]}.js` };
  const { originModulePath: origin } = context;
  const isInOneEngine =
    worklets.test(name) ||
    origin.includes('/react-native-worklets/') ||
    (origin.includes('/react-native-reanimated/') && name.startsWith('.') && animations.test(name));
  return resolveRequest(isInOneEngine ? { ...context, preferNativePlatform: false } : context, name, platform);
};

module.exports = config;

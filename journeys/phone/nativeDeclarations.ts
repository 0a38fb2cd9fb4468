import { readFileSync, readdirSync } from 'node:fs';
import { createRequire } from 'node:module';

type ViewConfig = { validAttributes: Record<string, true>; directEventTypes: Record<string, { registrationName: string }> };

const findAll = (text: string, pattern: RegExp): string[] => [...text.matchAll(pattern)].map(([, found = '']) => found);

/** What the views of Expo's modules take and tell, as their Kotlin declares it: `Prop("…")`, `Events("…")`. */
export function readViewConfigs(): Record<string, ViewConfig> {
  const configs: Record<string, ViewConfig> = {};
  const files = readdirSync('node_modules')
    .filter((name) => name.startsWith('expo-'))
    .flatMap((library) => {
      try {
        const folder = `node_modules/${library}/android/src/main`;
        return readdirSync(folder, { recursive: true }).map((file) => `${folder}/${String(file)}`);
      } catch {
        return [];
      }
    });
  for (const file of files.filter((name) => /Module\w*\.kt$/.test(name))) {
    const source = readFileSync(file, 'utf8');
    const [name] = findAll(source, /\bName\("(\w+)"\)/g);
    const at = source.search(/\bView\(/);
    if (!name || at < 0) continue;
    const view = source.slice(at);
    const grouped = findAll(view, /PropGroup\(([\s\S]*?)\)\s*\{/g).flatMap((list) => findAll(list, /"(\w+)"/g));
    const props = [...findAll(view, /\bProp(?:Group)?(?:<[^>]*>)?\(\s*"(\w+)"/g), ...grouped];
    const events = findAll(source, /\bEvents\(([\s\S]*?)\)/g).flatMap((list) => findAll(list, /"(\w+)"/g));
    configs[name] = {
      validAttributes: Object.fromEntries(props.map((prop) => [prop, true])),
      directEventTypes: Object.fromEntries(events.map((event) => [event.replace(/^on/, 'top'), { registrationName: event }])),
    };
  }
  return configs;
}

/** What React Native switches on by itself, as its native side says it. */
export function readFeatureFlags(): Record<string, () => unknown> {
  const source = readFileSync('node_modules/react-native/ReactCommon/react/featureflags/ReactNativeFeatureFlagsDefaults.h', 'utf8');
  const flags = [...source.matchAll(/(\w+)\(\) override \{\s*return ([^;]+);/g)];
  return Object.fromEntries(flags.map(([, name = '', value = '']) => [name, () => JSON.parse(value) as unknown]));
}

type AppConfig = { ios: { infoPlist?: { LSApplicationQueriesSchemes?: string[] } } };
const { default: addMailApps } = createRequire(import.meta.url)('react-native-email-link/app.plugin.js') as {
  default: (config: AppConfig) => AppConfig;
};

/** The schemes of other apps that the iPhone's app may ask for. */
export function readQueriedSchemes(): string[] {
  const { expo } = JSON.parse(readFileSync('app.json', 'utf8')) as { expo: AppConfig };
  return addMailApps(expo).ios.infoPlist?.LSApplicationQueriesSchemes ?? [];
}

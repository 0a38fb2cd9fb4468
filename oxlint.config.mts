import { defineConfig } from 'oxlint';

type Restriction = { regex: string; message: string };

const layers = ['platform', 'core', 'store', 'features', 'app'];

/** Imports point down. Type imports may point up no more than others: what a lower room knows of, it defines. */
const above = (layer: string): Restriction => ({
  regex: `^@/(${layers.slice(layers.indexOf(layer) + 1).join('|')})/`,
  message: `${layer} stands below it: have it handed over at start-up (a setter, a registered handler).`,
});

/** A feature's top-level files are its face. */
const insideOfFeature: Restriction = {
  regex: '^@/features/[^/]+/.+/',
  message: "A feature's subfolders are its own: import one of its top-level files; within the feature import relatively.",
};

const outOfTheRoom: Restriction = {
  regex: '^(\\.\\./)+(platform|core|store|features|app)/',
  message: 'Name another room with @/.',
};

const ownStores = {
  name: 'zustand',
  importNames: ['create', 'createStore'],
  message: 'Use createAccountStore, createCustomerStore or createAppStore of @/core/util/stores.',
};

const restrict = (...patterns: Restriction[]) => ({
  'no-restricted-imports': ['error', { paths: [ownStores], patterns: [insideOfFeature, outOfTheRoom, ...patterns] }] as const,
});

/** A feature that must use a legacy component by name gets an override of its own, with `restrict` in place of `restrictAboveCore`. */
const legacy: Restriction = {
  regex: '^@/core/ui/legacy/',
  message: 'It serves only what names it: look in @/core/ui and @/core/ui/components, all on display at /?gallery.',
};

const restrictAboveCore = (...patterns: Restriction[]) => restrict(legacy, ...patterns);

/** The store's rooms: each imports those to its right. */
const rooms = ['session', 'onboarding', 'account', 'customer'];
const roomRules = rooms.map((room) => ({
  files: [`src/store/${room}/**`],
  rules: restrictAboveCore(above('store'), {
    regex: `^(@/store|\\.\\.)/(${rooms.slice(0, rooms.indexOf(room)).join('|') || 'registerStore'})(/|$)`,
    message: `${room} stands below it: ${rooms.join(' → ')}.`,
  }),
}));

export default defineConfig({
  jsPlugins: ['./scripts/lint/houseRules.mjs'],
  plugins: ['import', 'react', 'typescript', 'unicorn', 'oxc', 'jest'],
  categories: { correctness: 'error' },
  ignorePatterns: ['dist', 'node_modules'],
  rules: {
    // A hook in an attribute of what is drawn only sometimes ends the screen once that comes or goes.
    'react/rules-of-hooks': 'error',
    'house/hooks-of-handles': 'error',
    'house/money-by-intent': 'error',
    'house/answers-keep-press': 'error',
    'house/features-point-down': 'error',
    'house/top-level-is-face': 'error',
    'house/sorted-by-subject': 'error',
    'import/no-cycle': ['error', { ignoreTypes: true }],
    // No index files that gather others.
    'oxc/no-barrel-file': ['error', { threshold: 0 }],
    // Listeners are copied before they are called, since they come and go meanwhile.
    'unicorn/no-useless-spread': 'off',
    // Layouts say { if, then, else }; nobody awaits them.
    'unicorn/no-thenable': 'off',
    // The React Compiler is off.
    'react/refs': 'off',
    'react/use-memo': 'off',
    'react/purity': 'off',
    'react/immutability': 'off',
    'react/globals': 'off',
    'react/set-state-in-effect': 'off',
    'react/set-state-in-render': 'off',
    'react/preserve-manual-memoization': 'off',
    'react/incompatible-library': 'off',
    'react/static-components': 'off',
    ...restrict(),
  },
  overrides: [
    { files: ['src/platform/**'], rules: restrict(above('platform')) },
    { files: ['src/core/**'], rules: restrict(above('core')) },
    { files: ['src/store/**'], rules: restrictAboveCore(above('store')) },
    ...roomRules,
    // A test may log somebody in.
    { files: ['src/store/**/*.test.*'], rules: restrictAboveCore(above('store')) },
    { files: ['src/features/**'], rules: restrictAboveCore(above('features')) },
    { files: ['src/app/**'], rules: restrictAboveCore() },
    // The one shows them, the other tells them of theme and language.
    { files: ['src/app/gallery/**', 'src/app/App.tsx'], rules: restrict() },
    // These also call what is inside of a feature.
    { files: ['src/core/util/stores.ts', 'src/app/{money,evidence}.test.ts', 'bench/**'], rules: { 'no-restricted-imports': 'off' } },
  ],
});

import { readFileSync } from 'node:fs';

const message = 'A hook that runs only sometimes ends the screen once that changes: give what is drawn with it a component of its own.';

/** `react/rules-of-hooks` knows `useX()` and `React.useX()`, not the hooks of a handle: `pieScreen.useOpen()`. */
const hooksOfHandles = {
  create: (context) => ({
    CallExpression(node) {
      const { callee } = node;
      if (callee.type !== 'MemberExpression' || !/^use[A-Z]/.test(callee.property.name ?? '') || callee.object.name === 'jest') return;
      for (let child = node, { parent } = node; parent && !/Function/.test(parent.type); child = parent, { parent } = parent) {
        const runsSometimes =
          parent.type === 'LogicalExpression' ? parent.right === child : /^(Conditional|If)/.test(parent.type) && parent.test !== child;
        if (runsSometimes) return context.report({ node, message });
      }
    },
  }),
};

/** From top to bottom; `CONTRIBUTING.md` says what each holds. */
const features = [
  'sign-up',
  'cards',
  'settings',
  'beneficiaries',
  'instrument-page',
  'home',
  'price-alerts',
  'portfolio',
  'tax',
  'portfolio-transfers',
  'history',
  'notifications',
  'share-lending',
  'accounts',
  'pie-creation',
  'social',
  'pies',
  'deposits',
  'withdrawals',
  'charts',
  'cfd-trading',
  'trading',
  'search',
  'watchlists',
  'wallets',
  'support',
  'promotions',
  'authentication',
  'verification',
  'account-setup',
  'instruments',
  'flows',
  'customer-details',
  'payments',
];

/** What still points up: nothing joins it, and what is mended leaves it. */
const mended = JSON.parse(readFileSync(new URL('risingImports.json', import.meta.url), 'utf8'));

/** Anyone may open a screen, a flyout or a flow. */
const opens = /(Screens?|Flyouts?|Flow)$/;

const featuresPointDown = {
  create(context) {
    const [, file, here] = /\/(src\/features\/([^/]+)\/.*)/.exec(context.filename) ?? [];
    if (!here || file.includes('.test.')) return {};
    const left = new Set(mended[file]);
    const check = (node) => {
      const [, path, there] = /^@\/features\/(([^/]+)\/.+)/.exec(node.source.value ?? '') ?? [];
      if (!there || opens.test(path) || left.delete(path)) return;
      const [from, to] = [features.indexOf(here), features.indexOf(there)];
      if (from < 0 || to < 0)
        context.report({ node, message: `Give ${from < 0 ? here : there} its place among the features of scripts/lint/houseRules.mjs.` });
      else if (from > to)
        context.report({
          node,
          message: `${there} stands above ${here}, which may only open its screens, flyouts and flows. Move what both need down, or let ${there} hand it over at start-up (a setter, a registered handler).`,
        });
    };
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      'Program:exit': (node) =>
        left.size > 0 &&
        context.report({ node, message: `Strike ${[...left].join(', ')} from scripts/lint/risingImports.json: it is mended.` }),
    };
  },
};

export default { meta: { name: 'house' }, rules: { 'hooks-of-handles': hooksOfHandles, 'features-point-down': featuresPointDown } };

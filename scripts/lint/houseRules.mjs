/*
 * Gives the linter six rules of the house. Each rule has a create that gets the linted file's
 * context and returns visitors for its syntax tree. All but the first look at the file's path
 * before anything else and return no visitors where they do not apply. What a rule collects on its
 * way lives inside create, so it starts empty for each file; only the set of faces is kept between
 * files, because filling it means reading the whole source. The last two rules note nodes first
 * and report them later, so they depend on the order in which the tree is visited.
 */
import { readFileSync, readdirSync } from 'node:fs';

const message = 'A hook that runs only sometimes ends the screen once that changes: give what is drawn with it a component of its own.';

/** `react/rules-of-hooks` knows `useX()` and `React.useX()`, not the hooks of a handle: `pieScreen.useOpen()`. */
const hooksOfHandles = {
  create: (context) => ({
    CallExpression(node) {
      const { callee } = node;
      if (callee.type !== 'MemberExpression' || !/^use[A-Z]/.test(callee.property.name ?? '') || callee.object.name === 'jest') return;
      // Climbs from the call to the nearest function, with child as the node it came from, since
      // the side of the parent decides. In isOpen && pie.useOpen() the call is the right side and
      // is reported; in pie.useOpen() && isOpen it is the left, which runs each time. The test of
      // an if or a ternary is spared likewise.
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

/** Anyone may open a screen, a flyout or a flow, and name what it takes. Of `import()` the file's name tells. */
const opens = /(Screens?|Flyouts?|Flow|Params)$|^(open|useOpen)[A-Z]/;

/**
 * The place in the list is the rank: cards may import anything from wallets, which stands further
 * down, while wallets may take from cards only names that match opens. Tests are exempt.
 */
const featuresPointDown = {
  create(context) {
    const [, here, file] = /\/src\/features\/([^/]+)\/(.*)/.exec(context.filename) ?? [];
    if (!here || file.includes('.test.')) return {};
    const check = (node) => {
      // An import() of a computed path has no literal value; the empty string then matches nothing
      // and the import is passed over.
      const [, there, path] = /^@\/features\/([^/]+)\/(.+)/.exec(node.source.value ?? '') ?? [];
      if (!there) return;
      // The exported name counts, not a local alias. Default and namespace imports have just the
      // local name. Without specifiers, as in import(), the path is tested, so one that ends in
      // Screen passes.
      const names = node.specifiers?.length ? node.specifiers.map(({ imported, local }) => (imported ?? local).name) : [path];
      if (names.every((name) => opens.test(name))) return;
      // A feature missing from the list gets -1, which would pass for the very top, so that is
      // asked before the two are compared. Imports within one listed feature give equal numbers
      // and pass.
      const [from, to] = [features.indexOf(here), features.indexOf(there)];
      if (from < 0 || to < 0) {
        const unplaced = from < 0 ? here : there;
        context.report({
          node,
          message: `Give ${unplaced} its place among the features, in scripts/lint/houseRules.mjs and CONTRIBUTING.md.`,
        });
      } else if (from > to) {
        const message = `${there} stands above ${here}, which may only open its screens, flyouts and flows. Move down what both need, or let ${there} hand it over at start-up (a setter, a registered handler).`;
        context.report({ node, message });
      }
    };
    return { ImportDeclaration: check, ImportExpression: check };
  },
};

/** What others take from each feature, and what its register file needs. */
function readFaces(root) {
  const faces = new Set();
  for (const room of ['src', 'local-service', 'journeys', 'bench']) {
    for (const file of readdirSync(root + room, { recursive: true })) {
      if (!/\.tsx?$/.test(file)) continue;
      const [, own, isRegister] = /^features\/([^/]+)\/(register\w+\.ts$)?/.exec(file) ?? [];
      const text = readFileSync(`${root}${room}/${file}`, 'utf8');
      // Searches the text, not the syntax, so import(), type imports and mocks in tests count as
      // use too. Just one name may follow the feature: pies/PieScreen is a face, pies/list/Row is
      // not.
      for (const [, feature, name] of text.matchAll(/'@\/features\/([^/']+)\/([^/']+)'/g))
        if (feature !== own) faces.add(`${feature}/${name}`);
      if (isRegister) for (const [, name] of text.matchAll(/'\.\/([^/']+)'/g)) faces.add(`${own}/${name}`);
    }
  }
  return faces;
}
/**
 * Shared by all files of a run, since filling it reads four folders from end to end.
 */
let faces;

const topLevelIsFace = {
  create(context) {
    // Matches only files directly in a feature's folder. A dot in the name, as in a test's, does
    // not fit, and neither does a subfolder. The root keeps its last slash, which readFaces relies
    // on when it joins paths.
    const [, root, feature, name] = /^(.*\/)src\/features\/([^/]+)\/(\w+)\.tsx?$/.exec(context.filename) ?? [];
    if (!name || /^register[A-Z]/.test(name)) return {};
    const isFace = () => faces.has(`${feature}/${name}`);
    faces ??= readFaces(root);
    // In an editor somebody may have begun to use it since.
    if (!isFace()) faces = readFaces(root);
    if (isFace()) return {};
    const message = `Nobody outside of ${feature} uses it: move it into a subfolder that says what it is for.`;
    return { Program: ({ body }) => context.report({ node: body[0], message }) };
  },
};

/**
 * Wants a folder above the named one: pies/parts/Row.tsx is reported, while a feature that is
 * itself called screens is not.
 */
const sortedBySubject = {
  create(context) {
    const [, kind] =
      /\/src\/features\/.*\/(screens|flyouts|workflows|steps|parts|components|hooks|common|misc)\//.exec(context.filename) ?? [];
    if (!kind) return {};
    const message = `"${kind}" says what kind of files these are. Put each where its subject is, as the texts on the screen name it.`;
    return { Program: ({ body }) => context.report({ node: body[0], message }) };
  },
};

/** Writes that cost money when they are made twice: only modules with an intent send them. */
const sentByIntent = [
  'createEquityQuantityOrder',
  'createEquityValueOrder',
  'useAdyenPieInitialDepositSubmit',
  'useAdyenSubmit',
  'useAdyenSubmitRecurring',
  'useCopyInstitutionalPie',
  'useCreateCard',
  'useCreateCfdLimitStopQuantityOrder',
  'useCreateCfdLimitStopValueOrder',
  'useCreateCfdMarketQuantityOrder',
  'useCreateCfdMarketValueOrder',
  'useCreateCryptoQuantityOrder',
  'useCreateCryptoValueOrder',
  'useCreateCustomPie',
  'useCreateRoundUpsSettings',
  'useCreateSpendingPotsTransfer',
  'useDuplicatePie',
  'useExchangeFunds',
  'useExecutePieInvest',
  'useExecutePieWithdraw',
  'useExportFromPie',
  'useGeneratePublicApiToken',
  'useImportToPie',
  'useModifyCfdPositionQuantity',
  'useModifyCfdPositionValue',
  'useMoveFunds',
  'usePieInitialDepositUsingAccountCash',
  'useRebalancePie',
  'useSubmitWithdrawalRequest',
  'useTrueLayerSubmit',
  'useTrueLayerSubmitRecurring',
];
/** They name what they change, and change it once. */
const repeatable = ['useCancelWithdrawalRequest', 'useRenewIsaTaxYearDeclaration'];

/**
 * Works from both ends. Where an endpoint that mentions noteMovedMoney is declared, its name must
 * be in one of the two lists; where a name from sentByIntent is imported, the same file must also
 * import one of the intent modules.
 */
const moneyByIntent = {
  create(context) {
    if (!/\/src\//.test(context.filename) || context.filename.includes('.test.')) return {};
    let sender;
    let hasIntent = false;
    return {
      ImportDeclaration(node) {
        if (/(^|\/)(createIntent|newPies|placeCfdOrder|runPayment|sendOrder|sendPieAction)$/.test(node.source.value)) hasIntent = true;
        // Keeps the first such import, by its exported name, so an alias does not hide it. The
        // verdict waits for the end of the file, as the intent may be imported further down.
        sender ??= node.specifiers.find(({ imported }) => sentByIntent.includes(imported?.name));
      },
      CallExpression(node) {
        const name = node.parent.id?.name;
        if (node.callee.name !== 'createUseMutationEndpoint' || sentByIntent.includes(name) || repeatable.includes(name)) return;
        if (!context.sourceCode.getText(node).includes('noteMovedMoney')) return;
        const message = 'It moves money. Say in scripts/lint/houseRules.mjs whether it may be repeated, or is sent by an intent.';
        context.report({ node: node.callee, message });
      },
      'Program:exit'() {
        const message =
          'Made twice, it costs money: send it through an intent (@/store/intents/createIntent), from the module that has it.';
        if (sender && !hasIntent) context.report({ node: sender, message });
      },
    };
  },
};

const opensSomething = ({ callee }) => /^(open([A-Z]|$)|show[A-Z]|handle$)/.test((callee.property ?? callee).name ?? '');
/** Of these nobody knows which press they belong to. */
const losesPress = ({ type, callee, arguments: given }) =>
  type === 'Identifier' ||
  type === 'ImportExpression' ||
  (type === 'CallExpression' && (callee.object?.name === 'Promise' || (callee.name === 'coverWhileSlow' && losesPress(given[0]))));

/**
 * Keeps a stack with one list of waits for each function being visited, so that what opens in a
 * callback is not blamed on a wait outside of it. An await of a direct call such as loadPie() is
 * not noted; one of a variable, an import() or Promise.all is.
 */
const answersKeepPress = {
  create(context) {
    if (!/\/src\/features\//.test(context.filename) || context.filename.includes('.test.')) return {};
    const functions = [];
    const enter = () => void functions.push([]);
    const leave = () => void functions.pop();
    const message =
      'Who has gone on by then gets what opens below over what they look at: await continuePress(…) of it. If they should, as with what became of a write, say so: oxlint-disable-next-line house/answers-keep-press -- why.';
    return {
      ...{ FunctionDeclaration: enter, FunctionExpression: enter, ArrowFunctionExpression: enter },
      ...{ 'FunctionDeclaration:exit': leave, 'FunctionExpression:exit': leave, 'ArrowFunctionExpression:exit': leave },
      'AwaitExpression:exit'(node) {
        if (losesPress(node.argument)) functions.at(-1)?.push(node);
      },
      'CallExpression:exit'(node) {
        // Acting on exit follows the order of running: in openPie(await pie) the wait is noted
        // before the call is looked at. Emptying the list reports each wait once, at the first
        // opening after it.
        if (opensSomething(node)) for (const wait of functions.at(-1)?.splice(0) ?? []) context.report({ node: wait, message });
      },
    };
  },
};

/**
 * The name and the keys together make what disabling comments write, as in
 * house/answers-keep-press, so renaming either means changing those too.
 */
export default {
  meta: { name: 'house' },
  rules: {
    'hooks-of-handles': hooksOfHandles,
    'features-point-down': featuresPointDown,
    'top-level-is-face': topLevelIsFace,
    'sorted-by-subject': sortedBySubject,
    'money-by-intent': moneyByIntent,
    'answers-keep-press': answersKeepPress,
  },
};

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

/** Anyone may open a screen, a flyout or a flow. */
const opens = /(Screens?|Flyouts?|Flow)$/;

const featuresPointDown = {
  create(context) {
    const [, here, file] = /\/src\/features\/([^/]+)\/(.*)/.exec(context.filename) ?? [];
    if (!here || file.includes('.test.')) return {};
    const check = (node) => {
      const [, there, path] = /^@\/features\/([^/]+)\/(.+)/.exec(node.source.value ?? '') ?? [];
      if (!there || opens.test(path)) return;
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

const moneyByIntent = {
  create(context) {
    if (!/\/src\//.test(context.filename) || context.filename.includes('.test.')) return {};
    let sender;
    let hasIntent = false;
    return {
      ImportDeclaration(node) {
        if (/(^|\/)(createIntent|newPies|placeCfdOrder|runPayment|sendOrder|sendPieAction)$/.test(node.source.value)) hasIntent = true;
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
          'Made twice, it costs money: send it through an intent (@/store/account/createIntent), from the module that has it.';
        if (sender && !hasIntent) context.report({ node: sender, message });
      },
    };
  },
};

export default {
  meta: { name: 'house' },
  rules: { 'hooks-of-handles': hooksOfHandles, 'features-point-down': featuresPointDown, 'money-by-intent': moneyByIntent },
};

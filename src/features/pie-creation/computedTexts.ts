const modes = ['import', 'export'];
const planTypes = ['AUTOINVEST', 'MANUAL'];
const readyMadePies = ['whole-world', 'steady-income'];

export const computedTexts = {
  'AutoInvest.{}.adjustTargets': modes,
  'AutoInvest.{}.available': modes,
  'AutoInvest.{}.selectInstruments': modes,
  'create-pie.{}': modes,
  'create-pie.{}.nothing': modes,
  'create-pie.plan.{}': planTypes,
  'create-pie.plan.{}.description': planTypes,
  'create-pie.slices.{}': ['complete', 'left', 'too-much'],
  'institutional-pie.{}.description': readyMadePies,
  'institutional-pie.{}.title': readyMadePies,
  'institutional-pie.aar.{}': ['oneYear', 'threeYears', 'fiveYears'],
  'institutional-pie.label.{}': ['popular', 'income'],
  'pies.cant-{}-pie-modal.title': ['create', 'copy', 'view'],
};

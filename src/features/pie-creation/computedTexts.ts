/*
 * Maps patterns of text keys that are completed at run time to the values that may replace {}.
 * Such keys don't appear in full where they are used, so this is where their possible forms can be
 * read.
 */
import { PieIcons } from '@/features/pies/pieIcons';

const intervals = ['oneYear', 'threeYears', 'fiveYears'];
const modes = ['import', 'export'];
const planTypes = ['AUTOINVEST', 'MANUAL'];
const providers = ['Meridian', 'Harbour'];
const readyMadePies = ['whole-world', 'steady-income'];

/**
 * The pattern 'create-pie.plan.{}' with planTypes stands for create-pie.plan.AUTOINVEST and
 * create-pie.plan.MANUAL. A new value needs adding to each pattern that it can complete.
 */
export const computedTexts = {
  'AutoInvest.{}.adjustTargets': modes,
  'AutoInvest.{}.available': modes,
  'AutoInvest.{}.selectInvestments': modes,
  'create-pie.{}': modes,
  'create-pie.{}.done': modes,
  'create-pie.{}.nothing': modes,
  'create-pie.icon.{}': [...PieIcons, 'none'],
  'create-pie.plan.{}': planTypes,
  'create-pie.plan.{}.description': planTypes,
  'create-pie.ready-made.return.{}': intervals,
  'create-pie.tab.{}': ['institutional', 'social', 'custom'],
  'create-pie.slices.{}': ['complete', 'left', 'too-much'],
  'institutional-pie.{}.description': readyMadePies,
  'institutional-pie.{}.title': readyMadePies,
  'institutional-pie.about.provider.{}.description': providers,
  'institutional-pie.asset-type.{}': ['shares', 'bonds'],
  'institutional-pie.provider.{}.disclaimer': providers,
  'institutional-pie.v2.variant.{}': ['cautious', 'balanced'],
  'institutional-pie.aar.{}': [...intervals, 'ytd'],
  'institutional-pie.label.{}': ['popular', 'income'],
  'pies.cant-{}-pie-modal.title': ['create', 'copy', 'view'],
};

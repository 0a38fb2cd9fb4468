import { useGetInstitutionalPieGroups, useGetInstitutionalPiesLabels } from '@/features/pie-creation/institutionalPieGroups';
import {
  useGetInstitutionalPie,
  useGetInstitutionalPieGroup,
  useGetSuggestedInstitutionalPies,
  useUnlinkInstitutionalPie,
} from '@/features/pies/institutionalPieEndpoints';
import { findPie } from '../pies';
import { Refusal, type Service } from '../service';

type Variant = {
  name: string;
  beta: number;
  assetTypes: Record<string, number>;
  holdings: Record<string, number>;
  /** By the year that ended then, or by the interval. */
  returns: Record<string, number>;
};

const labels = [
  { id: 1, key: 'popular' },
  { id: 2, key: 'income' },
];

type Group = {
  id: number;
  groupName: string;
  brandName: string;
  providerName: string;
  labelIds: readonly number[];
  variants: readonly Variant[];
};

const groups: readonly Group[] = [
  {
    id: 1,
    groupName: 'whole-world',
    brandName: 'Meridian Funds',
    providerName: 'Meridian',
    labelIds: [1],
    variants: [
      {
        name: 'cautious',
        beta: 0.41,
        assetTypes: { bonds: 0.55, shares: 0.45 },
        holdings: { GILT_EQ: 0.55, WRLD_EQ: 0.35, MEMSH_EQ: 0.1 },
        returns: { '2024-12-31': 0.0512, '2025-12-31': -0.0094, oneYear: 0.0455, threeYears: 0.041 },
      },
      {
        name: 'balanced',
        beta: 0.84,
        assetTypes: { shares: 0.8, bonds: 0.2 },
        holdings: { WRLD_EQ: 0.4, MAMSH_EQ: 0.25, GILT_EQ: 0.2, MEMSH_EQ: 0.15 },
        returns: { '2024-12-31': 0.1142, '2025-12-31': -0.0308, oneYear: 0.0991, threeYears: 0.081 },
      },
    ],
  },
  {
    id: 2,
    groupName: 'steady-income',
    brandName: 'Harbour Lane',
    providerName: 'Harbour',
    labelIds: [1, 2],
    variants: [
      {
        name: 'balanced',
        beta: 0.66,
        assetTypes: { shares: 0.7, bonds: 0.3 },
        holdings: { MWODI_EQ: 0.5, GILT_EQ: 0.3, MWOPR_EQ: 0.2 },
        returns: { oneYear: 0.0612, threeYears: 0.054 },
      },
    ],
  },
];

const toId = (groupId: number, index: number): number => groupId * 10 + index + 1;

const isDate = (key: string) => /^\d/.test(key);

const all = groups.map(({ id: groupId, groupName, brandName, providerName, variants }) => ({
  id: groupId,
  groupName,
  brandName,
  providerName,
  defaultPieId: toId(groupId, variants.length - 1),
  pieVariants: variants.map(({ name, beta, assetTypes, holdings, returns }, index) => ({
    id: toId(groupId, index),
    name,
    version: 1,
    ter: 0.0018,
    beta,
    assetTypes: Object.entries(assetTypes).map(([key, percent]) => ({ key, percent })),
    holdings: Object.entries(holdings).map(([ticker, percent]) => ({ ticker, percent })),
    groupName,
    groupId,
    brandName,
    providerName,
    averageAnnualReturns: {
      currency: 'GBP',
      inceptionDate: '2023-05-02',
      lastUpdated: '2026-11-30',
      fields: Object.entries(returns).map(([key, value]) => ({
        keyType: isDate(key) ? ('DATE' as const) : ('LOCALIZATION' as const),
        key,
        value,
      })),
    },
  })),
}));

function find<Item>(item: Item | undefined): Item {
  if (!item) throw new Refusal(404, { code: 'InstitutionalPieNotFound' });
  return item;
}

export const findReadyMadePie = (pieId: number) => find(all.flatMap(({ pieVariants }) => pieVariants).find(({ id }) => id === pieId));

/** Whoever makes it publishes a new version. */
export function changeReadyMadePie(pieId: number, shares: Record<string, number>): void {
  const pie = findReadyMadePie(pieId);
  pie.version += 1;
  pie.holdings = Object.entries(shares).map(([ticker, percent]) => ({ ticker, percent }));
}

export const findReadyMadePiesWith = (wanted: string) =>
  all
    .flatMap(({ pieVariants, defaultPieId }) => pieVariants.filter(({ id }) => id === defaultPieId))
    .filter(({ holdings }) => holdings.some(({ ticker }) => ticker === wanted));

/** Ready-made pies, published for everybody. */
export function answerReadyMadePies(service: Service): void {
  service.answer(useGetInstitutionalPiesLabels, () => labels);
  service.answer(useGetInstitutionalPieGroups, ({ query }) => ({
    pieGroups: all.filter(({ id }) => groups.find((group) => group.id === id)?.labelIds.includes(Number(query.get('labelId')))),
  }));
  service.answer(useGetInstitutionalPieGroup, ({ path }) => find(all.find(({ id }) => id === Number(path.groupId))));
  service.answer(useGetInstitutionalPie, ({ path }) => findReadyMadePie(Number(path.pieId)));
  service.answer(useUnlinkInstitutionalPie, ({ account, path }) => void delete findPie(service, account, path.pieId).institutionalPieId);
  service.answer(useGetSuggestedInstitutionalPies, () => ({ pieGroups: all }));
}

/*
 * Serves ready-made pies, their groups and their labels from the constants below. The groups are
 * expanded once, when answerPieCreation runs, and the handlers then search that result by group
 * id, by pie id or by label.
 */
import { useGetInstitutionalPieGroups, useGetInstitutionalPiesLabels } from '@/features/pie-creation/institutionalPieGroups';
import { useGetInstitutionalPie, useGetInstitutionalPieGroup } from '@/features/pies/institutionalPieEndpoints';
import { Refusal, type Service } from '../service';

/**
 * Holdings are fractions of the pie, and those of one variant add up to 1, as in 0.55 + 0.35 +
 * 0.1.
 */
type Variant = { name: string; holdings: Record<string, number>; threeYears: number };

const labels = [
  { id: 1, key: 'popular' },
  { id: 2, key: 'income' },
];

const groups: readonly { id: number; groupName: string; brandName: string; labelIds: readonly number[]; variants: readonly Variant[] }[] = [
  {
    id: 1,
    groupName: 'whole-world',
    brandName: 'Meridian Funds',
    labelIds: [1],
    variants: [
      { name: 'cautious', holdings: { GILT_EQ: 0.55, WRLD_EQ: 0.35, MEMSH_EQ: 0.1 }, threeYears: 0.041 },
      { name: 'balanced', holdings: { WRLD_EQ: 0.4, MAMSH_EQ: 0.25, GILT_EQ: 0.2, MEMSH_EQ: 0.15 }, threeYears: 0.081 },
    ],
  },
  {
    id: 2,
    groupName: 'steady-income',
    brandName: 'Harbour Lane',
    labelIds: [1, 2],
    variants: [{ name: 'balanced', holdings: { MWODI_EQ: 0.5, GILT_EQ: 0.3, MWOPR_EQ: 0.2 }, threeYears: 0.054 }],
  },
];

/**
 * The first variant of group 2 gets 2 * 10 + 0 + 1 = 21. Ids follow the position, so putting a
 * variant before others renumbers them, and an eleventh in one group would take the first id of
 * the next.
 */
const toId = (groupId: number, index: number): number => groupId * 10 + index + 1;

/** Ready-made pies, published for everybody. */
export function answerPieCreation(service: Service): void {
  // The last variant is the default: for group 1 with its two variants that is 12.
  const toGroup = ({ id, groupName, brandName, variants }: (typeof groups)[number]) => ({
    id,
    groupName,
    brandName,
    providerName: brandName,
    defaultPieId: toId(id, variants.length - 1),
    pieVariants: variants.map(({ name, holdings, threeYears }, index) => ({
      id: toId(id, index),
      name,
      version: 1,
      ter: 0.0018,
      assetTypes: [{ key: 'funds', percent: 1 }],
      holdings: Object.entries(holdings).map(([ticker, percent]) => ({ ticker, percent })),
      groupName,
      groupId: id,
      brandName,
      providerName: brandName,
      averageAnnualReturns: { currency: 'GBP', fields: [{ keyType: 'LOCALIZATION' as const, key: 'threeYears', value: threeYears }] },
    })),
  });
  // Turns a search without a result into a 404, so the handlers need no check of their own.
  const find = <Item>(item: Item | undefined): Item => {
    if (!item) throw new Refusal(404, { code: 'InstitutionalPieNotFound' });
    return item;
  };
  const all = groups.map(toGroup);

  service.answer(useGetInstitutionalPiesLabels, () => labels);
  // Labels are left out of the expanded groups, hence the look back into the constants. Without a
  // labelId the number is 0, which no group has, and the list is empty.
  service.answer(useGetInstitutionalPieGroups, ({ query }) => ({
    pieGroups: all.filter(({ id }) => groups.find((group) => group.id === id)?.labelIds.includes(Number(query.get('labelId')))),
  }));
  service.answer(useGetInstitutionalPieGroup, ({ path }) => find(all.find(({ id }) => id === Number(path.groupId))));
  service.answer(useGetInstitutionalPie, ({ path }) =>
    find(all.flatMap(({ pieVariants }) => pieVariants).find(({ id }) => id === Number(path.pieId))),
  );
}

const pots = ['invest', 'spending'];

export const computedTexts = {
  'spending-pots.move-cash.{}.{}': ['from', 'to'].flatMap((side) => pots.map((pot) => [side, pot])),
  'spending-pots.move-cash.outcome.{}': pots,
};

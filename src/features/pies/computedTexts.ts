import { fundDistributionNames } from './fundDistributionTexts';

export const computedTexts = {
  'AutoInvest.fundDistribution.{}': fundDistributionNames,
  'AutoInvest.fundDistribution.{}.{}.description': fundDistributionNames.flatMap((name) => [
    [name, 'buy'],
    [name, 'sell'],
  ]),
};

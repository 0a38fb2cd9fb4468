import type { Translate } from '@/core/l10n/translate';
import type { ExchangeResponse } from '@/core/schemas/exchanges';

type Named = Pick<ExchangeResponse, 'localizationKey' | 'readableCaption' | 'type'>;

export const getMarketReadableName = ({ localizationKey: key, readableCaption }: Omit<Named, 'type'>, translate: Translate): string =>
  (key && translate(key)) || readableCaption;

export const getMarketShortName = ({ localizationKey: key, readableCaption, type }: Named, translate: Translate): string =>
  (key && translate([`${key}.short.${type}`, `${key}.short`, key])) || readableCaption;

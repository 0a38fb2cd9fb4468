import type { Translate } from '@/core/l10n/translate';

type Pie = { groupName: string; brandName: string };

/** A new one may come before its texts do. */
export const getReadyMadePieTitle = (translate: Translate, { groupName, brandName }: Pie): string =>
  translate(`institutional-pie.${groupName}.title`) ?? brandName;

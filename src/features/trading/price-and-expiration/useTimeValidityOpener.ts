import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutOpener } from '@/core/layout/flyouts/registerFlyout';
import { type EquityOrderTimeValidity, EquityOrderTimeValiditySchema } from '@/core/schemas/pendingOrders';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { getLocalizedKeyForEquityOrderTimeValidity } from '../review-order/orderTexts';

/** Lets the customer choose how long an order waits. */
export function useTimeValidityOpener(
  validity: EquityOrderTimeValidity | undefined,
  change: (validity: EquityOrderTimeValidity) => void,
): FlyoutOpener {
  const translate = useTranslate();
  return selectableList.useOpen(
    () => ({
      title: translate('UIControls.expiration'),
      items: (['GOOD_TILL_CANCEL', 'DAY'] as const).map((id) => ({ id, title: translate(getLocalizedKeyForEquityOrderTimeValidity(id)) })),
      initialSelectedItemId: validity,
      insertInitialSelectedItemAtTop: false,
      onItemSelect: (id) => change(EquityOrderTimeValiditySchema.parse(id)),
    }),
    { preferredAlignment: 'end' },
  );
}

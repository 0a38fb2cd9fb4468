import { useTranslate } from '@/core/l10n/useTranslate';
import { useCreateOrEditPriceAlertContext } from './createOrEditPriceAlertPayload';
import { priceAlertRecurringFlyout } from './priceAlertFlyouts';
import { PriceAlertOption } from './PriceAlertOption';

export function PriceAlertScreenContentRecurringSelector() {
  const translate = useTranslate();
  const { isRecurring, selectedTab, changeIsRecurring } = useCreateOrEditPriceAlertContext();
  return (
    <PriceAlertOption
      label={translate('label.recurring-colon')}
      value={translate(isRecurring ? 'UIControls.on' : 'UIControls.off')}
      onPress={priceAlertRecurringFlyout.useOpen(() => ({ selectedTab, selected: isRecurring, onPress: changeIsRecurring }), {
        preferredAlignment: 'center',
        preferredSide: 'top',
      })}
      testID="price-alert-recurring"
    />
  );
}

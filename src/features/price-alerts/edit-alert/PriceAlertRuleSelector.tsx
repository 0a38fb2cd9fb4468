/*
 * Lets the customer choose the period of a percent alert and, for one that counts from a reference
 * price, whether to keep that price or start from the current one. Both choices live in the
 * context of the edited alert and are changed through its functions, so nothing is stored here.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { TagsHorizontalList } from '@/core/ui/TagsHorizontalList';
import { Dash } from '@/core/util/symbols';
import type { PercentChangeRule, PriceAlert } from '../priceAlertSchemas';
import { useCreateOrEditPriceAlertContext } from './createOrEditPriceAlertPayload';
import { PriceAlertOption } from './PriceAlertOption';

/**
 * The order in which the tags appear.
 */
const rules: readonly PercentChangeRule[] = ['within_one_hour', 'within_one_day', 'within_one_week', 'since_current'];

type Props = { alert: PriceAlert | undefined; price: number | undefined; formatPrice: (price: number) => string };

/** Over which time, or from which price on, the change counts. */
export function PriceAlertRuleSelector({ alert, price, formatPrice }: Props) {
  const translate = useTranslate();
  const { 'percent-change': change, changeRule, changeShouldKeepCurrentPrice } = useCreateOrEditPriceAlertContext();
  // There is a price to keep only if the saved alert already counts from one and that rule is
  // still selected. Switching to another period hides the choice, and switching back shows it
  // again.
  const refPrice = alert?.rule === 'since_current' && change.rule === 'since_current' ? alert.refPrice : undefined;
  // Both prices are needed to choose between them, so the option is absent until the current one
  // is known.
  const choices = refPrice !== undefined && price !== undefined ? { kept: formatPrice(refPrice), now: formatPrice(price) } : undefined;
  const selected = change.shouldKeepAlertCurrentRefPrice ? 'kept' : 'now';
  // The texts are made on opening, with the prices of that moment.
  const openChoices = selectableList.useOpen(() => ({
    title: translate('price-alert.ref-price.title'),
    items: [
      { id: 'kept', title: translate('price-alert.ref-price.kept', { price: choices?.kept ?? Dash }) },
      { id: 'now', title: translate('price-alert.ref-price.now', { price: choices?.now ?? Dash }) },
    ],
    initialSelectedItemId: selected,
    insertInitialSelectedItemAtTop: false,
    // The ids are turned back into the flag from which the selected one is derived above.
    onItemSelect: (id) => changeShouldKeepCurrentPrice(id === 'kept'),
  }));
  return (
    <CoreView marginTop={14}>
      <TagsHorizontalList
        tags={rules.map((rule) => ({ id: rule, props: { text: translate(`price-alert.period.${rule}`) } }))}
        selectedTagId={change.rule}
        onTagPress={({ id }) => changeRule(id as PercentChangeRule)}
        scrollToSelectedTag
      />
      {choices && (
        <PriceAlertOption
          label={translate('price-alert.ref-price.label')}
          value={choices[selected]}
          onPress={openChoices}
          testID="price-alert-ref-price"
        />
      )}
    </CoreView>
  );
}

/*
 * The rows of the exemption form for the year, the marital status and the yearly renewal, with a
 * notice about the year before. They read the exemption store themselves and pass each choice to
 * changeTaxExemption. Choices that would lose something are confirmed first: changes not yet saved
 * when the year is switched, and the spouse when the status goes back to single.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { showConfirmationActionSheet } from '@/core/ui/components/openActionSheet';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useGetCustomerTaxExemptionStatus } from '../taxExemptionEndpoints';
import { taxExemptionAutoRenewalFlyout } from '../taxExemptionScreens';
import { changeTaxExemption, getTaxYears, useTaxExemptionStore } from './taxExemptionStore';
import { confirmDiscarding } from './useTaxExemptionScreenCloseHandler';

const down = 'direction-direction-down-thickness-default';
/**
 * Shared by the year and marital status rows; 'as const' keeps 'right' a literal type instead of a
 * plain string.
 */
const field = {
  rightIconAlignment: 'right',
  marginLeft: DefaultScrollViewPadding,
  paddingRight: DefaultScrollViewPadding,
  bottomSeparator: true,
} as const;

/** Until the service closes it, last year's order can still be changed. */
export function PreviousYearDisclaimerItem() {
  const translate = useTranslate();
  const { taxYear, exemptionByYear } = useTaxExemptionStore();
  // With 2026 on display, the notice depends on the entry for '2025'. A missing entry hides it
  // just like one that can't be edited.
  const previousYear = String(Number(taxYear) - 1);
  return (
    <CoreAnimations.Collapsible collapsed={!exemptionByYear[previousYear]?.editable}>
      <ListItem.Master
        small
        title={translate('tax-exemption.previous-year.disclaimer', { previousYear, year: taxYear })}
        leftIcon="info"
        bottomSeparator
        testID="previous-year-disclaimer"
      />
    </CoreAnimations.Collapsible>
  );
}

export function YearItem({ hasChanges }: { hasChanges: boolean }) {
  const translate = useTranslate();
  const state = useTaxExemptionStore();
  const select = async (taxYear: string) => {
    // Choosing the same year again does nothing, so it can't reset the form. With changes, a
    // refusal to discard them keeps the year.
    if (taxYear === state.taxYear || (hasChanges && !(await confirmDiscarding()))) return;
    // The status is read when the choice is made, without subscribing the row to it, and is
    // undefined if there is no data.
    changeTaxExemption({ type: 'year', taxYear, hasExemption: useGetCustomerTaxExemptionStatus.getData({})?.hasExemption });
  };
  const open = selectableList.useOpen(
    () => ({
      items: getTaxYears(state).map((year) => ({ id: year, title: year })),
      initialSelectedItemId: state.taxYear,
      insertInitialSelectedItemAtTop: false,
      onItemSelect: select,
    }),
    { preferredSide: 'bottom', preferredAlignment: 'end' },
  );
  // Can be pressed even when the year isn't editable, or the customer couldn't get from a closed
  // year to another.
  return (
    <KeyValueItem.Vertical
      {...field}
      keyText={translate('label.tax-year')}
      valueText={state.taxYear}
      rightIcon={down}
      onPress={open}
      testID="tax-year"
    />
  );
}

/**
 * The list offers them in this order.
 */
const statuses = ['SINGLE', 'MARRIED'] as const;

export function MaritalStatusItem() {
  const translate = useTranslate();
  const { editable, maritalStatus, spouseDetails } = useTaxExemptionStore();
  const select = async (id: string) => {
    // The list hands back a plain string; looking it up narrows the type and drops an unknown id.
    const next = statuses.find((status) => status === id);
    // The same status is ignored once there is a spouse. Without one it goes through, so MARRIED
    // can be chosen again while the details are still missing.
    if (!next || (next === maritalStatus && spouseDetails)) return;
    // The question is asked just for SINGLE with details in the store, as that removes them. The
    // other cases short-circuit before the sheet opens.
    const isConfirmed =
      next === 'MARRIED' ||
      !spouseDetails ||
      (await showConfirmationActionSheet('tax-exemption.settings.remove-spouse-details-warning', 'tax-exemption.label.remove'));
    if (isConfirmed) changeTaxExemption({ type: 'maritalStatus', maritalStatus: next });
  };
  const open = selectableList.useOpen(
    () => ({
      items: statuses.map((id) => ({
        id,
        title: translate(`tax-exemption.marital-status.${id}`),
        description: translate(`tax-exemption.marital-status.${id}.description`),
      })),
      initialSelectedItemId: maritalStatus,
      insertInitialSelectedItemAtTop: false,
      onItemSelect: select,
    }),
    { preferredSide: 'top', preferredAlignment: 'end' },
  );
  // When the year can't be edited the row has neither arrow nor press handler, and merely shows
  // the status.
  return (
    <KeyValueItem.Vertical
      {...field}
      keyText={translate('label.marital-status')}
      valueText={translate(`tax-exemption.marital-status.${maritalStatus}`)}
      {...(editable && { rightIcon: down, onPress: open })}
      testID="marital-status"
    />
  );
}

/**
 * The switch is locked with the year, but the info button has its own handler for the explanation.
 */
export function AutoRenewItem() {
  const translate = useTranslate();
  const { autoRenew, editable } = useTaxExemptionStore();
  return (
    <ListItem.Master
      title={translate('label.auto-renew')}
      switch
      selected={autoRenew}
      disabled={!editable}
      onPress={() => changeTaxExemption({ type: 'autoRenew', autoRenew: !autoRenew })}
      rightButtonIcon="info"
      rightButtonIconSize={24}
      onRightButtonPress={taxExemptionAutoRenewalFlyout.useOpen()}
      bottomSeparator
      testID="auto-renew"
    />
  );
}

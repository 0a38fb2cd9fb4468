/*
 * Shows the tax exemption order of one year and sends it when saved. The rows, the amount and the
 * spouse section all read the shared exemption store and write their changes back to it, so the
 * screen passes them little. The switch for a year without an order and the sending state are
 * local to the screen. Saving looks for a problem first, then turns the store into an order, sends
 * it and opens the success screen.
 */
import { type ReactNode, useMemo, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { type ShakeableHandle, useShakeableRef } from '@/core/ui/animations/Shakeable';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { SliderWithInput } from '@/core/ui/slider/SliderWithInput';
import { useOneAtATime, useValueDidUpdate } from '@/core/util/hooks';
import { getSliderStepsFromRanges } from '@/core/util/sliderSteps';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { taxExemptionSuccessScreen } from '../taxExemptionScreens';
import { sendTaxExemption } from './sendTaxExemption';
import { AutoRenewItem, MaritalStatusItem, PreviousYearDisclaimerItem, YearItem } from './TaxExemptionRows';
import { TaxExemptionSpouseDetailsList } from './TaxExemptionSpouseDetailsList';
import { taxExemptionSpouseNameScreen, taxExemptionSpousePersonalDetailsScreen } from './taxExemptionSpouseScreens';
import {
  changeTaxExemption,
  getTaxExemptionProblem,
  isTaxExemptionChanged,
  toTaxExemptionOrder,
  useTaxExemptionStore,
} from './taxExemptionStore';
import { useTaxExemptionScreenCloseHandler } from './useTaxExemptionScreenCloseHandler';

/**
 * EUR stands in while the account has no currency code.
 */
const useCurrency = () => useAccountCurrencyCode() ?? 'EUR';

export function TaxExemptionDetailsScreenContent() {
  const translate = useTranslate();
  const format = useCurrencyFormatter('monetary-precision', useCurrency());
  const scrollView = useRef<ScrollViewInstance>(null);
  const maritalStatus = useShakeableRef();
  const state = useTaxExemptionStore();
  const { taxYear, editable, exemptionByYear, currentExemptionLimit, isExemptionSetUp } = state;
  // For a year without an order, which takes a switch
  const [isEnabled, setIsEnabled] = useState(false);
  // The switch speaks for one year. Left on, it would enable the next chosen year without the
  // customer asking for it.
  useValueDidUpdate(taxYear, () => setIsEnabled(false));
  const [isSending, setIsSending] = useState(false);

  // The switch isn't part of the store, so the comparison has to be given it.
  const hasChanges = isTaxExemptionChanged(state, isEnabled);
  useTaxExemptionScreenCloseHandler({ hasChanges, isSending });
  // The exemption is set up but the year has no limit on record. Saving is then possible without a
  // change, as the amount on display hasn't been ordered yet.
  const isFirst = isExemptionSetUp && exemptionByYear[taxYear]?.currentExemptionLimit === undefined;
  const problem = getTaxExemptionProblem(state);

  // A problem fades the save button but doesn't disable it, so that a press can show what is
  // wrong. Nothing is sent until the problem is gone.
  const send = useOneAtATime(async () => {
    // A spouse problem has no alert: the marital status row shakes instead, and it is given the
    // scroll view as its parent.
    if (problem?.type === 'spouse') return (maritalStatus.current as ShakeableHandle | null)?.shake('entry');
    if (problem) {
      // Whatever isn't 'spouse' or 'max' is told as a minimum, so a new type of problem needs its
      // own case here.
      const key = problem.type === 'max' ? 'AmountViewController.alertMax' : 'AmountViewController.alertMin';
      return showAlert(translate(key, { currencyAmount: format(problem.amount) }));
    }
    // While this is on, the content takes no touches, the button shows as loading and the close
    // handler knows that an order is under way.
    setIsSending(true);
    const isSent = await sendTaxExemption(toTaxExemptionOrder(state));
    // Taken off after a refusal too, so that the order can be changed and sent again.
    setIsSending(false);
    if (isSent) await taxExemptionSuccessScreen.open();
  });
  // A year that can't be edited has a line of text in place of the save button. The year row
  // stands outside both wrappers, so another year can be chosen while the rest is switched off.
  // The first wrapper alone gets setIsEnabled, which keeps the switch from appearing twice.
  return (
    <CoreScrollView
      ref={scrollView}
      pointerEvents={isSending ? 'none' : 'auto'}
      bottomActionsProps={
        editable
          ? {
              primaryButton: {
                text: translate('tax-exemption.save', { amount: format(currentExemptionLimit), year: taxYear }),
                disabled: !hasChanges && !isFirst,
                faded: problem !== undefined,
                loading: isSending,
                onPress: send,
                testID: 'save-tax-exemption',
              },
            }
          : { description: translate('tax-exemption.closed', { year: taxYear }) }
      }
    >
      <TaxExemptionDetailsEnabledWrapper isEnabled={isEnabled} setIsEnabled={setIsEnabled}>
        <Amount />
      </TaxExemptionDetailsEnabledWrapper>
      <HorizontalSeparator height={5} color="altBackground" />
      <PreviousYearDisclaimerItem />
      <YearItem hasChanges={hasChanges} />
      <TaxExemptionDetailsEnabledWrapper isEnabled={isEnabled}>
        <CoreAnimations.Shakeable ref={maritalStatus} parentScrollViewRef={scrollView}>
          <MaritalStatusItem />
        </CoreAnimations.Shakeable>
        <AutoRenewItem />
        <Spouse />
      </TaxExemptionDetailsEnabledWrapper>
    </CoreScrollView>
  );
}

/**
 * Without setIsEnabled the wrapper shows no switch and just follows isEnabled.
 */
type WrapperProps = { isEnabled: boolean; setIsEnabled?: (isEnabled: boolean) => void; children: ReactNode };

/** Pale until the customer wants an order for the year on display too. */
export function TaxExemptionDetailsEnabledWrapper({ isEnabled, setIsEnabled, children }: WrapperProps) {
  const translate = useTranslate();
  const { isExemptionSetUp: isSetUp, taxYear, exemptionByYear } = useTaxExemptionStore();
  // Years are keys in text form: '2026' becomes 2025 and then '2025' again.
  const yearBefore = String(Number(taxYear) - 1);
  // The year before may be missing, which leaves both values undefined.
  const { currentExemptionLimit, autoRenew } = exemptionByYear[yearBefore] ?? {};
  // A limit of 0 is an order as well, hence the test against undefined. With 0 and autoRenew on
  // for 2025, the switch for 2026 says that the order was renewed.
  const isRenewed = currentExemptionLimit !== undefined && autoRenew;
  // Once an exemption is set up the switch is folded away and no longer counts.
  const isOff = !isSetUp && !isEnabled;
  // Fading alone would leave the content usable, so touches and screen readers are kept out under
  // the same condition.
  return (
    <>
      {setIsEnabled && (
        <CoreAnimations.Collapsible collapsed={isSetUp}>
          <ListItem.Master
            title={translate('tax-exemption.enable-edit.message', { year: taxYear })}
            description={isRenewed ? translate('tax-exemption.enable-edit.renewed', { year: yearBefore }) : undefined}
            switch
            selected={isEnabled}
            onPress={() => setIsEnabled(!isEnabled)}
            bottomSeparator
            testID="enable-tax-exemption"
          />
        </CoreAnimations.Collapsible>
      )}
      <CoreView opacity={isOff ? 0.6 : 1} pointerEvents={isOff ? 'none' : undefined} aria-hidden={isOff}>
        {children}
      </CoreView>
    </>
  );
}

/** Between what is used and what is allowed. */
function Amount() {
  const translate = useTranslate();
  const currency = useCurrency();
  const format = useCurrencyFormatter('monetary-precision', currency);
  const { currentExemptionLimit, exemptionLimit, usedExemption, maritalStatus, editable } = useTaxExemptionStore();
  // The amount can't go below what is used already. A use of 0 gives a minimum of 0, but an
  // unknown use gives 1.
  const min = usedExemption ?? 1;
  // Steps of 50 up to the limit, or none for a year that can't be edited, where the slider is
  // folded away. The memo keeps the same array until one of the three inputs changes.
  const steps = useMemo(
    () => (editable ? getSliderStepsFromRanges({ min, max: exemptionLimit, ranges: [{ to: exemptionLimit, step: 50 }] }) : []),
    [editable, min, exemptionLimit],
  );
  // An emptied field is stored as an amount of 0. The row for the used amount is folded away when
  // the use is unknown, but a use of 0 is shown. Its text is formatted even while folded, which is
  // why it falls back to 0.
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingTop={20}>
      <SliderWithInput
        layout="vertical"
        steps={steps}
        value={currentExemptionLimit}
        onChange={(amount) => changeTaxExemption({ type: 'amount', amount: amount ?? 0 })}
        valueUpdateModeOnStepsChanged="none"
        valueWhenEmptyOnBlur="zero"
        // All may be used already, and the amount still be too much.
        isAlwaysTypable={editable}
        isSliderCollapsed={!editable}
        amountInputProps={{
          currency,
          takesKeys: true,
          fontSize: 56,
          fontWeight: 450,
          height: 70,
          sign: 'never',
          minimumFractionDigits: 0,
          maximumFractionDigits: 2,
          maximumIntegerDigits: 5,
          'aria-label': translate('tax-exemption.label'),
          testID: 'tax-exemption-amount',
        }}
        testID="tax-exemption"
      >
        <CoreText.DescriptionLight textAlign="center" lineHeight="compact" color="text2">
          {translate(`tax-exemption.limit.${maritalStatus}`, { amount: format(exemptionLimit) })}
        </CoreText.DescriptionLight>
      </SliderWithInput>
      <CoreAnimations.Collapsible collapsed={usedExemption === undefined}>
        <KeyValueItem.HorizontalV2
          keyText={translate('tax-exemption.label.used-exemption')}
          valueText={format(usedExemption ?? 0)}
          testID="used-exeption"
        />
      </CoreAnimations.Collapsible>
    </CoreView>
  );
}

/** With whom the order is shared. */
function Spouse() {
  const translate = useTranslate();
  const { maritalStatus, spouseDetails, editable } = useTaxExemptionStore();
  // Both openers are made on each render, whichever of them the section needs, because hooks can't
  // be called conditionally.
  const add = taxExemptionSpouseNameScreen.useOpen();
  const edit = taxExemptionSpousePersonalDetailsScreen.useOpen();
  // Folding hides the section, and the inner condition also removes its content for a single
  // customer. With details the spouse is listed, and can be edited if the year can; without them
  // there is a button to add one.
  return (
    <CoreAnimations.Collapsible collapsed={maritalStatus !== 'MARRIED'}>
      {maritalStatus === 'MARRIED' && (
        <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingBottom={10}>
          {spouseDetails ? (
            <>
              <GroupHeader
                title={translate('label.spouse-personal-details')}
                disableLeftTitleSpacing
                disableRightTitleSpacing
                {...(editable && {
                  RightButtonComponent: CoreButton.TextMedium,
                  rightButtonText: translate('UIControls.edit'),
                  onRightButtonPress: edit,
                  rightButtonTestID: 'edit-spouse',
                })}
              />
              <TaxExemptionSpouseDetailsList {...spouseDetails} birthday={spouseDetails.dateOfBirth} />
            </>
          ) : (
            <CoreButton.SecondarySmall
              text={translate('tax-exemption.add-spouse')}
              alignSelf="flex-start"
              marginVertical={15}
              onPress={add}
              testID="add-spouse"
            />
          )}
        </CoreView>
      )}
    </CoreAnimations.Collapsible>
  );
}

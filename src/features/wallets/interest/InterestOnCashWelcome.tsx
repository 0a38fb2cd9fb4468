/*
 * Presents interest on cash and lets the customer switch it on. A picture sinks behind the
 * scrolling page, which holds the rates by currency, the document buttons and, where it is
 * required, a consent checkbox; the enable button stays below the scroll view. The tick is kept by
 * the page and handed to the button, which calls back when it is missing so that the page can
 * shake the checkbox. Once the request has succeeded, the button first leaves or replaces the page
 * and then opens the screen that confirms it.
 */
import { useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { joinNeeds } from '@/core/api/joinNeeds';
import { openDocument } from '@/core/documents/openDocument';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { useContainerDimensions } from '@/core/layout/container';
import { delayUntilInteractionsFinished } from '@/core/layout/interactions';
import type { ScreenProps } from '@/core/layout/screenProps';
import { type ShakeableHandle, useShakeableRef } from '@/core/ui/animations/Shakeable';
import { Missing } from '@/core/ui/components/Missing';
import { SinkingPicture } from '@/core/ui/components/SinkingPicture';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { type CheckBoxState, CoreCheckBox, type CoreCheckBoxProps } from '@/core/ui/CoreCheckBox';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { InterestOnCashMsImage } from '@/core/ui/images/moneyImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { ScrollMask } from '@/core/ui/ScrollMask';
import { useIsMounted, useOneAtATime } from '@/core/util/hooks';
import { useAccountCurrencyCode, useAccountTradingType, useAccountType, useCustomerDealer } from '@/store/customer/customer';
import { useGetQmmfList } from '../cashDistribution';
import { qmmfListFlyout } from '../howWeHoldYourCash';
import { useGetInterestConfig } from '../interestEndpoints';
import { type InterestOnCashWelcomeParams, interestOnCashDashboardScreen } from '../interestOnCashScreens';
import { useGetCurrenciesRateChanges, useGetInterestRates } from '../interestRates';
import { getDisclosureNoticeUrl, getShouldAskForHigherInterestConsent } from '../interestRules';
import { openInterestOnCashEnabledScreen, openInterestOnCashFAQ } from '../openInterestOnCash';
import { InterestOnCashCurrenciesList } from './InterestOnCashCurrenciesList';
import { NewInterestRateInfo } from './NewInterestRateInfo';
import { useEnableInterestOnCashMutation } from './useEnableInterestOnCashMutation';
import { useSpacerViewHeight } from './useSpacerViewHeight';

/**
 * The largest side of the square picture; on a low page the share below makes it smaller.
 */
const IMAGE_SIZE = 240;
/** Of the page: below it there has to be room for all that the customer agrees to. */
const MOST_FOR_IMAGE = 0.25;

/** Where cash goes to funds, the customer may see to which; the list itself says when it can't be had. */
function useQmmfList() {
  const t = useTranslate();
  const isAsked = getShouldAskForHigherInterestConsent();
  // The list is wanted only where the consent applies; elsewhere the query gets null instead of a
  // payload.
  const { data } = useGetQmmfList(isAsked ? {} : null);
  const opener = qmmfListFlyout.useOpen(() => ({ header: t('interest-on-cash.qmmf-list.header') ?? '' }));
  // Only a list known to be empty hides the way to it. While it loads or after it has failed,
  // `data?.length` is undefined, which is not 0, so the button and the link stay.
  return { isShown: isAsked && data?.length !== 0, opener };
}

/**
 * The buttons exist only where the higher interest consent applies. That check follows the hooks,
 * which have to run in the same order at each render.
 */
export function InfoButtons() {
  const t = useTranslate();
  const languageCode = useTranslationLanguageCode();
  const dealer = useCustomerDealer();
  const tradingType = useAccountTradingType();
  const funds = useQmmfList();
  if (!getShouldAskForHigherInterestConsent()) return null;
  // Only the dealer `KORAUK` gets the `uk` notice; any other value, also one not known yet, gets
  // `cy`.
  const openNotice = () => openDocument({ type: 'webview', url: getDisclosureNoticeUrl(dealer === 'KORAUK' ? 'uk' : 'cy', languageCode) });
  return (
    <CoreScrollView
      horizontal
      contentContainerStyle={{ gap: 10, paddingHorizontal: DefaultScrollViewPadding }}
      horizontalScrollArrowsProps={{ small: true, gradient: true }}
    >
      <CoreButton.SecondarySmall
        text={t('social.label.faq')}
        icon="help"
        iconSize={24}
        onPress={() => openInterestOnCashFAQ({ dealer, tradingType, options: { strategy: 'modal' } })}
      />
      {funds.isShown && (
        <CoreButton.SecondarySmall
          text={t('interest-on-cash.qmmf-list')}
          icon="doc"
          iconSize={24}
          onPress={funds.opener}
          testID="qmmf-list-button"
        />
      )}
      <CoreButton.SecondarySmall text={t('interest-on-cash.disclosure-notice')} icon="doc" iconSize={24} onPress={openNotice} />
    </CoreScrollView>
  );
}

/** Practice money earns nothing: nobody is asked for a consent there. */
const useConfig = () => useGetInterestConfig(useAccountType() === 'DEMO' ? null : {});

/** What it pays, and is going to pay: nobody agrees to that unseen. */
function useTerms() {
  const payload = useAccountType() === 'DEMO' ? null : {};
  // The fixed pair lets the page take the rates alone by position, while the button spreads both
  // into what it waits for.
  return [useGetInterestRates(payload), useGetCurrenciesRateChanges(payload)] as const;
}

/** Whether interest is switched on only together with a consent. */
function useIsConsentFirst(): boolean {
  const { data: config } = useConfig();
  // Compared with false on purpose: as long as the config isn't loaded the answer is no, so the
  // checkbox doesn't flash up for someone who has already consented. The button waits for the
  // config too, so nothing can be enabled on that early answer.
  return getShouldAskForHigherInterestConsent() && config?.consentAccepted === false;
}

type EnableButtonProps = Pick<ScreenProps<InterestOnCashWelcomeParams>, 'sourceUI' | 'targetCurrency' | 'closeStrategy' | 'navigation'> & {
  consentCheckboxState: CheckBoxState;
  onConsentCheckboxNotChecked: () => void;
};

/**
 * Shows nothing on a practice account or where interest is already on, and no button before the
 * config, the rates and the coming changes are all there. A press goes through consent, request,
 * navigation and confirmation in that order, and stops at the first of these that doesn't succeed.
 */
export function EnableButton(props: EnableButtonProps) {
  const { consentCheckboxState, onConsentCheckboxNotChecked, closeStrategy, sourceUI, targetCurrency, navigation } = props;
  const t = useTranslate();
  const isPractice = useAccountType() === 'DEMO';
  const config = useConfig();
  // Config, rates and rate changes are joined below into one answer. If they can't be had, the
  // same list goes to `Missing`, which takes the button's place.
  const needs = [config, ...useTerms()];
  const shouldFirstAcceptConsent = useIsConsentFirst();
  // The mutation's own success display is off because `enable` opens the confirmation itself,
  // after the navigation; otherwise it would appear twice.
  const { execute, isLoading } = useEnableInterestOnCashMutation({ shouldFirstAcceptConsent, shouldShowSuccess: false });
  const isMounted = useIsMounted();
  const enable = useOneAtATime(async () => {
    // Without the tick no request is sent, and the callback points the customer to the checkbox.
    if (shouldFirstAcceptConsent && consentCheckboxState !== 'checked') return onConsentCheckboxNotChecked();
    // A request that didn't succeed leaves the page open, so the button can be pressed again.
    if (!(await execute(true))) return;
    // Any strategy but `replace`, also none at all, closes the page. `navigation` may be absent,
    // and then nothing is closed.
    if (closeStrategy !== 'replace') navigation?.close();
    // Else the page that the customer has gone back to would give way to it.
    else if (isMounted()) await interestOnCashDashboardScreen.open({ sourceUI, targetCurrency }, { behaviour: 'replace' });
    // Lets the closing or replacing finish before another screen opens on top. This is reached
    // even if the page is gone by now: interest has been enabled, and the customer is still told.
    await delayUntilInteractionsFinished();
    await openInterestOnCashEnabledScreen();
  });
  // While the config loads, `higherInterestEnabled` is undefined and falls through to the check
  // below, which holds the button back.
  if (isPractice || config.data?.higherInterestEnabled) return null;
  const { data: isKnown, error } = joinNeeds(...needs);
  if (!isKnown) return error ? <Missing of={needs} flex="unset" marginVertical={20} /> : null;
  return (
    <ScrollMask paddingHorizontal={DefaultScrollViewPadding}>
      <CoreButton.Primary
        text={t('UIControls.enable')}
        shadow
        loading={isLoading}
        onPress={enable}
        testID="enable-interest-on-cash-button"
      />
    </ScrollMask>
  );
}

/** Its link leads to the funds. */
export function CheckBoxDescription() {
  const { opener } = useQmmfList();
  return (
    <CoreText.ContentLight flexShrink={1} lineHeight="compact" onLinkPress={() => opener.toggle()} testID="qmmf-consent-text">
      {useTranslate()('interest-on-cash.disclosure.qmmf-list')}
    </CoreText.ContentLight>
  );
}

/**
 * The text for when there is no list of funds to link to; its wording depends on the dealer.
 */
const PlainDescription = () => (
  <CoreText.ContentLight flexShrink={1} lineHeight="compact">
    {useDealerSpecificTranslate()('interest-on-cash.disclosure')}
  </CoreText.ContentLight>
);

/**
 * Picks the text with the link unless the list is known to be empty or doesn't apply. Only that
 * text has something to press inside it, and the checkbox is told so, to keep a press on the link
 * apart from a tick.
 */
export function DisclosureCheckbox(props: Omit<CoreCheckBoxProps, 'RightContentComponent'>) {
  const { isShown } = useQmmfList();
  return (
    <CoreCheckBox
      {...props}
      RightContentComponent={isShown ? CheckBoxDescription : PlainDescription}
      additionalContentHasInnerPressables={isShown}
      testID="interest-on-cash-consent-checkbox"
    />
  );
}

/** What interest on cash is, what it pays and what it takes to have it. */
export function InterestOnCashWelcome(params: ScreenProps<InterestOnCashWelcomeParams>) {
  const t = useTranslate();
  const translateForDealer = useDealerSpecificTranslate();
  // Shared by the scroll view and the shakeable checkbox, which needs to know the view it scrolls
  // in: the checkbox may be out of sight when the button is pressed.
  const scrollView = useRef<ScrollViewInstance>(null);
  const shakeable = useShakeableRef();
  // Used only if `params` brings no `scrollY`. It is made in either case, because a hook can't be
  // called conditionally.
  const ownScrollY = useSharedValue(0);
  // A page 800 high allows 200 for the picture; from 960 on the limit of 240 applies. An
  // `imageHeight` in `params` overrides both.
  const mostHeight = useContainerDimensions().height * MOST_FOR_IMAGE;
  const { scrollY = ownScrollY, imageHeight = Math.min(IMAGE_SIZE, mostHeight) } = params;
  // The spacer fills what the content leaves free. The picture's height is taken off it, since the
  // top padding already uses that much: 300 with a picture of 200 leaves 100, and 150 leaves 0
  // instead of a negative height.
  const { spacerViewHeight, onScrollViewParentLayout, onScrollViewContentLayout } = useSpacerViewHeight();
  const [consent, setConsent] = useState<CheckBoxState>('unchecked');
  const isConsentFirst = useIsConsentFirst();
  const [{ data: rates }] = useTerms();
  const { data: config } = useConfig();
  const ownCurrency = useAccountCurrencyCode();
  // An empty list in the config stands for the account's own currency alone. A config not loaded
  // yet leaves `earning` undefined, and then the filter below lets each currency through.
  const earning = config?.currencies.length === 0 ? [ownCurrency] : config?.currencies;
  // The order is that of the rates, and a currency without a rate isn't listed. With rates for
  // USD, EUR and GBP, a config naming EUR gives EUR; an empty one on a GBP account gives GBP.
  const currencies = Object.keys(rates ?? {}).filter((code) => earning?.includes(code) ?? true);
  const formatRate = usePercentFormatter('const-precision', 2);
  // The ref is null while no checkbox is rendered, and then this does nothing.
  const askForConsent = () => (shakeable.current as ShakeableHandle | null)?.shake('consent');
  return (
    <CoreView flex={1} onLayout={onScrollViewParentLayout}>
      <SinkingPicture scrollY={scrollY} height={imageHeight}>
        <InterestOnCashMsImage forceDimensions={{ width: imageHeight, height: imageHeight }} />
      </SinkingPicture>
      <CoreScrollView
        ref={scrollView}
        onScroll={({ nativeEvent }) => (scrollY.value = nativeEvent.contentOffset.y)}
        contentContainerStyle={{ flexGrow: 1, paddingTop: imageHeight, paddingBottom: 0 }}
      >
        <CoreView flexGrow={1} paddingVertical={24} borderTopLeftRadius={24} borderTopRightRadius={24} backgroundColor="mainBackground">
          <CoreView gap={20} onLayout={onScrollViewContentLayout}>
            <CoreView paddingHorizontal={DefaultScrollViewPadding} gap={5}>
              <CoreText.Heading role="heading" lineHeight="compact">
                {t('interest-on-cash.welcome.title')}
              </CoreText.Heading>
              <CoreText.ContentLight lineHeight="compact">
                {translateForDealer('interest-on-cash.welcome.description')}
              </CoreText.ContentLight>
            </CoreView>
            <CoreView>
              <InterestOnCashCurrenciesList
                canSelectCurrency={false}
                currencies={currencies}
                getTagText={(code) => `${code} ${formatRate(rates?.[code] ?? 0)}`}
              />
              {currencies.map((code) => (
                <NewInterestRateInfo key={code} currency={code} marginTop={10} />
              ))}
            </CoreView>
            <InfoButtons />
            {isConsentFirst && (
              <CoreView paddingHorizontal={DefaultScrollViewPadding}>
                <CoreAnimations.Shakeable ref={shakeable} parentScrollViewRef={scrollView}>
                  <DisclosureCheckbox state={consent} onPress={() => setConsent(consent === 'checked' ? 'unchecked' : 'checked')} />
                </CoreAnimations.Shakeable>
              </CoreView>
            )}
          </CoreView>
          <CoreView height={Math.max(0, spacerViewHeight - imageHeight)} />
        </CoreView>
      </CoreScrollView>
      <EnableButton {...params} consentCheckboxState={consent} onConsentCheckboxNotChecked={askForConsent} />
    </CoreView>
  );
}

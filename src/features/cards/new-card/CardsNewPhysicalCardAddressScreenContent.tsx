/*
 * Lets the customer pick where a physical card is sent: to the address on record, if cards are
 * delivered there, or to one typed in. The choice is kept as a flag beside the typed address, and
 * the address that results is handed to the name screen. Entering another address runs through the
 * country, the lookup configuration for it and the form, and each step can end the path without
 * changing the choice.
 */
import { useState } from 'react';
import { getCountryNameFromCode } from '@/core/l10n/countries';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import type { ScreenProps } from '@/core/layout/screenProps';
import { selectCountryScreen } from '@/core/ui/components/selectCountryScreen';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { SelectedIcon } from '@/core/ui/ListItem';
import { Loader } from '@/core/ui/Loader';
import { PageTitle } from '@/core/ui/pages/pageTitle';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { useBusy, useIsMounted } from '@/core/util/hooks';
import { fetchAddressLookupConfig } from '@/features/customer-details/addressLookup';
import type { CustomerAddressForCards } from '../cardSchemas';
import { useGetCardDeliveryCountries, useGetCustomerAddressForCards } from '../cardsEndpoints';
import { cardsDeliveryAddressFormScreen, cardsNewPhysicalCardNameScreen } from '../newCardScreens';
import { getAddressLines } from './addressLines';

/** The customer's own address, or another one. */
export function CardsNewPhysicalCardAddressScreenContent({ sourceUI }: ScreenProps<{ sourceUI: string }>) {
  const t = useTranslate();
  const home = useGetCustomerAddressForCards({});
  // Kept when the customer goes back to the home address. A press on the other tile then only
  // selects it again, and a further press, once it is selected, opens the form anew.
  const [other, setOther] = useState<CustomerAddressForCards>();
  const [isOtherChosen, setIsOtherChosen] = useState(false);
  const isHomePossible = home.data?.isEligibleForCardDelivery ?? false;
  // A home address that can't be delivered to is never chosen, whatever the flag says; the typed
  // one takes its place, or nothing. The tiles compare this value by identity, so it has to be the
  // very object from the query or the state, not a copy.
  const chosen = isOtherChosen || !isHomePossible ? other : (home.data ?? undefined);

  /** Their own country, unless no card is sent there. */
  const chooseCountry = async (): Promise<string | undefined> => {
    const countries = await useGetCardDeliveryCountries.execute({});
    // The error is handled here and undefined returned, which the caller treats like a country not
    // chosen.
    if (!countries.ok) return void countries.error.handle();
    // Sorts a copy, as the array belongs to the query's cache. Lower numbers come first:
    // priorities 3, 1, 2 are listed as 1, 2, 3.
    const sorted = (countries.data ?? []).toSorted((one, next) => one.priority - next.priority);
    const own = home.data?.countryCode;
    // The question is skipped when the customer's own country is among those served. If the home
    // address hasn't loaded, the own country is undefined, matches nothing, and the list is shown.
    if (sorted.some(({ code }) => code === own)) return own;
    let chosen: string | undefined;
    await ask(selectCountryScreen, {
      countries: sorted.map(({ code }) => ({ id: code, title: getCountryNameFromCode(code, t) })),
      onCountrySelect: (code) => (chosen = code),
    });
    // Still undefined if the list was left without a selection, and the form is then not opened.
    return chosen;
  };
  const isMounted = useIsMounted();
  const [isEntering, enterOther] = useBusy(async () => {
    const countryCode = await chooseCountry();
    if (!countryCode) return;
    const config = await fetchAddressLookupConfig(countryCode);
    // The lookup may outlast the screen. Without this check the form, or an error, would appear
    // over whatever the customer has moved on to.
    if (!isMounted()) return;
    if (!config.ok) return config.error.handle();
    await cardsDeliveryAddressFormScreen.open(
      {
        countryCode,
        addressLookupConfig: config.data,
        onDeliveryAddressChange(address) {
          // The form hands back an address without its country, so the code chosen beforehand is
          // added here. The flag is set along with it, so a new address is selected at once.
          setOther({ ...address, countryCode });
          setIsOtherChosen(true);
        },
      },
      { strategy: 'modal' },
    );
  });
  // Without a chosen address there are no parameters to open the next screen with; the button is
  // disabled by the same condition.
  const goOn = cardsNewPhysicalCardNameScreen.useOpen(chosen && { sourceUI, deliveryAddress: chosen }, { strategy: 'drill-or-abort' });
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, paddingTop: DefaultScrollViewPadding, gap: 10 }}
      bottomActionsProps={{ primaryButton: { text: t('UIControls.next'), onPress: goOn, disabled: !chosen, testID: 'address-next' } }}
    >
      <PageTitle>{t('cards.new-card.delivery.question')}</PageTitle>
      {home.data ? (
        <AddressTile
          title={t('cards.new-card.delivery.home')}
          lines={isHomePossible ? getAddressLines(home.data) : [t('cards.new-card.delivery.not-there')]}
          isChosen={chosen === home.data}
          onPress={isHomePossible ? () => setIsOtherChosen(false) : undefined}
          testID="home-address"
        />
      ) : home.error ? (
        <Retry flex="unset" minHeight={92} onRetry={home.refresh} isLoading={home.isLoading} />
      ) : (
        <Skeleton.Bone height={92} borderRadius={20} />
      )}
      <AddressTile
        title={t('cards.new-card.delivery.other')}
        lines={other ? getAddressLines(other) : [t('cards.new-card.delivery.other-text')]}
        isChosen={!!other && chosen === other}
        onPress={other && !isOtherChosen ? () => setIsOtherChosen(true) : enterOther}
        isLoading={isEntering}
        testID="other-address"
      />
    </CoreScrollView>
  );
}

type TileProps = {
  title: string;
  lines: readonly string[];
  isChosen: boolean;
  isLoading?: boolean;
  onPress?: () => unknown;
  testID: string;
};

/**
 * One option of the address choice, announced as a radio button. The mark at its end shows the
 * state: a loader goes before the tick, and the tick before the arrow. Without a press handler
 * there is no arrow, as with a home address that can't be delivered to.
 */
function AddressTile({ title, lines, isChosen, isLoading = false, onPress, testID }: TileProps) {
  return (
    <CoreRow
      gap={12}
      minHeight={84}
      padding={15}
      borderRadius={20}
      borderWidth={1}
      borderColor={isChosen ? 'highlightBrand' : 'stroke'}
      backgroundColor={isChosen ? 'highlightBrand' : 'mainBackground'}
      onPress={onPress}
      role="radio"
      aria-checked={isChosen}
      testID={testID}
    >
      <CoreView flex={1} gap={3}>
        <CoreText.ContentRegular lineHeight="compact">{title}</CoreText.ContentRegular>
        {lines.map((line) => (
          <CoreText.DescriptionLight key={line} plain lineHeight="compact" color={isChosen ? undefined : 'text2'}>
            {line}
          </CoreText.DescriptionLight>
        ))}
      </CoreView>
      {isLoading ? (
        <Loader flex="unset" indicatorSize="small" />
      ) : isChosen ? (
        <SelectedIcon />
      ) : (
        onPress && <Icon name="direction-direction-forward-thickness-default" size={14} color="altIcon" />
      )}
    </CoreRow>
  );
}

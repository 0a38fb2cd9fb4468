/*
 * Lets the customer choose among the names offered for the card and shows the choice on a preview
 * of it. The first name offered counts as chosen until another is pressed, so the customer can go
 * straight on to the order screen, which gets the name along with the address.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { RadioButtonItem } from '@/core/ui/components/RadioButtonItem';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import type { CustomerAddressForCards } from '../cardSchemas';
import { useGetCardholderNameOptions } from '../cardsEndpoints';
import { cardsNewPhysicalCardOrderScreen } from '../newCardScreens';
import { NewCardPreview } from './NewCardPreview';

type Params = { sourceUI: string; deliveryAddress: CustomerAddressForCards };

/** What is printed on the card, which shows it at once. */
export function CardsNewPhysicalCardNameScreenContent({ sourceUI, deliveryAddress }: ScreenProps<Params>) {
  const t = useTranslate();
  const { data, error, isLoading, refresh } = useGetCardholderNameOptions({});
  const [chosen, setChosen] = useState<string>();
  // Derived on each render rather than copied into state, so the default appears as soon as the
  // names load. With "A" and "B" offered it is "A" until "B" is pressed. The empty string covers
  // the time before loading and keeps the button disabled.
  const cardholderNames = chosen ?? data?.[0] ?? '';
  // Stands above the early returns because React needs the same hooks to run in every render.
  const goOn = cardsNewPhysicalCardOrderScreen.useOpen({ sourceUI, deliveryAddress, cardholderNames }, { strategy: 'drill-or-abort' });
  // No card goes out without a name.
  if (data ? data.length === 0 : error) return <Retry onRetry={refresh} isLoading={isLoading} />;
  if (!data) return <Loader indicatorSize="large" />;
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, paddingTop: DefaultScrollViewPadding, gap: 20 }}
      bottomActionsProps={{ primaryButton: { text: t('UIControls.next'), onPress: goOn, disabled: !cardholderNames, testID: 'name-next' } }}
    >
      <CoreView alignItems="center">
        <NewCardPreview color="BLACK" withChip cardholderName={cardholderNames} />
      </CoreView>
      <CoreView role="radiogroup" aria-label={t('cards.new-card.name.title')} marginHorizontal={-DefaultScrollViewPadding}>
        {data.map((name) => (
          <RadioButtonItem key={name} id={name} title={name} selected={name === cardholderNames} onPress={setChosen} />
        ))}
      </CoreView>
    </CoreScrollView>
  );
}

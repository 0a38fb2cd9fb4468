/*
 * Registers the screens on the way to a new card and holds the entry that starts it. From the
 * choice of a kind the way splits into virtual, physical and single-use, and what has been chosen
 * travels on as screen parameters, not in a shared store. Checks that could stop an order run
 * before a screen opens, so nobody fills in a step in vain. Screen contents are imported lazily,
 * which keeps them out of the load of this module.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { continuePress } from '@/core/util/unansweredPresses';
import type { AddressLookupConfig } from '@/features/customer-details/addressLookup';
import { getHasEverHadCard } from '@/features/wallets/hadCard';
import { useGetCardsFeatureFlags } from '@/store/customer/cardsFeatureFlags';
import { getAccountTradingType, getAccountType } from '@/store/customer/customer';
import type { Card, CardType, CustomerAddressForCards } from './cardSchemas';
import { useGetCardCreationLimits } from './cardsEndpoints';

/** All that lie on the way to a new card, in their order. */
export const newCardScreenIds = [
  'cardsNewCard',
  'cardsNewCardTerms',
  'cardsNewVirtualCardColor',
  'cardsNewVirtualCardSuccess',
  'cardsNewPhysicalCardAddress',
  'cardsNewPhysicalCardName',
  'cardsNewPhysicalCardOrder',
  'cardSetPin',
  'cardsNewPhysicalCardSuccess',
  'cardsNewSingleUseCard',
] as const;

/** Where a new card's way may lead in one stack. */
export const newCardStack = [...newCardScreenIds, 'cardSetPinSuccess'];

/**
 * Where the customer came from; the steps before the order carry it along.
 */
type Source = { sourceUI: string };
/**
 * Shared by the first step of each kind of card: colour, address and single use. The check is
 * imported only when such a screen is about to open.
 */
const onWillOpen = async () => (await import('./new-card/checkDocuments')).checkDocuments();

/** Which kind it shall be. */
export const cardsNewCardScreen = registerScreen<Source>({
  id: 'cardsNewCard',
  header: { getTitle: (translate) => translate('cards.new-card.title') },
  layouts: LayoutPresets.SingleColumn(newCardStack.slice(1)),
  content: lazy(() => import('./new-card/CardsNewCardScreenContent').then((module) => module.CardsNewCardScreenContent)),
  // Whoever has never had a card skips the request, as there is no earlier card that the limits
  // could count.
  async onWillOpen() {
    if (!getHasEverHadCard()) return;
    // The limits of before may count a card that has ended.
    const limits = await useGetCardCreationLimits.execute({}, { staleAfterMs: 0 });
    // Without fresh limits the choice stays shut: the error is shown and the screen doesn't open.
    if (!limits.ok) limits.error.handle();
    return { continue: limits.ok };
  },
});

/**
 * The order itself is sent from here through onConfirm. The function passed to it tells whether
 * the customer is still on the screen, so that the order can take into account that they have
 * left.
 */
export const cardsNewCardTermsScreen = registerScreen<
  Source & { cardType: CardType; onConfirm: (isHere: () => boolean) => Promise<unknown> }
>({
  id: 'cardsNewCardTerms',
  header: { getTitle: (translate) => translate('cards.new-card.terms-and-policies.header') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./new-card/CardsNewCardTermsScreenContent').then((module) => module.CardsNewCardTermsScreenContent)),
});

export const cardsNewVirtualCardColorScreen = registerScreen<Source>({
  id: 'cardsNewVirtualCardColor',
  header: { getTitle: (translate) => translate('cards.new-card.color.title') },
  layouts: LayoutPresets.SingleColumn(newCardStack),
  content: lazy(() =>
    import('./new-card/CardsNewVirtualCardColorScreenContent').then((module) => module.CardsNewVirtualCardColorScreenContent),
  ),
  onWillOpen,
});

/**
 * Shows single-use cards too: the content tells the kinds apart by the type of the card it is
 * given.
 */
export const cardsNewVirtualCardSuccessScreen = registerScreen<{ card: Card }>({
  id: 'cardsNewVirtualCardSuccess',
  header: { getLabel: (translate) => translate('cards.new-card.ready.title') },
  content: lazy(() => import('./new-card/NewCardSuccessScreenContent').then((module) => module.NewCardSuccessScreenContent)),
});

/**
 * First step of a physical card, so the documents are checked here and not again at the name or
 * the order.
 */
export const cardsNewPhysicalCardAddressScreen = registerScreen<Source>({
  id: 'cardsNewPhysicalCardAddress',
  header: { getTitle: (translate) => translate('cards.new-card.delivery.title') },
  content: lazy(() =>
    import('./new-card/CardsNewPhysicalCardAddressScreenContent').then((module) => module.CardsNewPhysicalCardAddressScreenContent),
  ),
  onWillOpen,
});

/**
 * The chosen address is handed from step to step: the name screen receives it, and the order
 * screen gets it together with the cardholder's names.
 */
type Delivery = Source & { deliveryAddress: CustomerAddressForCards };

export const cardsNewPhysicalCardNameScreen = registerScreen<Delivery>({
  id: 'cardsNewPhysicalCardName',
  header: { getTitle: (translate) => translate('cards.new-card.name.title') },
  content: lazy(() =>
    import('./new-card/CardsNewPhysicalCardNameScreenContent').then((module) => module.CardsNewPhysicalCardNameScreenContent),
  ),
});

export const cardsNewPhysicalCardOrderScreen = registerScreen<Delivery & { cardholderNames: string }>({
  id: 'cardsNewPhysicalCardOrder',
  header: { getTitle: (translate) => translate('cards.new-card.order.title') },
  content: lazy(() =>
    import('./new-card/CardsNewPhysicalCardOrderScreenContent').then((module) => module.CardsNewPhysicalCardOrderScreenContent),
  ),
});

/**
 * Has the same content as the success screen of virtual cards; only the id and the label differ.
 * It needs an id of its own because newCardScreenIds places it after the PIN screen, whereas the
 * virtual one comes before the physical steps.
 */
export const cardsNewPhysicalCardSuccessScreen = registerScreen<{ card: Card }>({
  id: 'cardsNewPhysicalCardSuccess',
  header: { getLabel: (translate) => translate('cards.new-card.ordered.title') },
  content: lazy(() => import('./new-card/NewCardSuccessScreenContent').then((module) => module.NewCardSuccessScreenContent)),
});

/**
 * The whole way in one step: neither colour, address nor name is asked for, so only the source is
 * needed.
 */
export const cardsNewSingleUseCardScreen = registerScreen<Source>({
  id: 'cardsNewSingleUseCard',
  header: { getTitle: (translate) => translate('label.single-use') },
  content: lazy(() => import('./new-card/CardsNewSingleUseCardScreenContent').then((module) => module.CardsNewSingleUseCardScreenContent)),
  onWillOpen,
});

/** Another address than the customer's own. */
export const cardsDeliveryAddressFormScreen = registerScreen<{
  countryCode: string;
  addressLookupConfig: AddressLookupConfig;
  /**
   * The form gives its result back through this callback, so whoever opens it has to keep the
   * address.
   */
  onDeliveryAddressChange: (address: CustomerAddressForCards) => void;
}>({
  id: 'cardsDeliveryAddressForm',
  header: { getTitle: (translate) => translate('label.address') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./new-card/DeliveryAddressFormScreenContent').then((module) => module.DeliveryAddressFormScreenContent)),
});

/** Who can't order one in this account learns what to do instead. */
export async function startCreateNewCardFlow({ sourceUI }: Source) {
  // Both must hold: a demo account, or a live one of another trading type, is led to the
  // onboarding screen.
  const isInvest = getAccountType() === 'LIVE' && getAccountTradingType() === 'EQUITY';
  // Only an explicit false shuts the way. Flags that haven't been loaded give undefined, which
  // counts as enabled.
  const canOrder = isInvest && useGetCardsFeatureFlags.getData({})?.isCardFeatureEnabled !== false;
  // The onboarding screen is imported only for those who need it. That makes the opening wait for
  // the import, which is why the press is passed through continuePress.
  const screen = canOrder ? cardsNewCardScreen : (await continuePress(import('./cardsOnboardingScreen'))).cardsOnboardingScreen;
  return screen.open({ sourceUI }, { strategy: 'modal' });
}

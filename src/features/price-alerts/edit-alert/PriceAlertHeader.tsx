/*
 * Provides the parts around the alert screen's title: the instrument with its live price, the note
 * button and the delete button. When editing, they find the alert in the store by its id; when
 * creating, there is only a ticker. Direction and note come from the screen context, through which
 * these parts share unsaved changes with the rest of the screen.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { type ScreenProps, useScreenContext } from '@/core/layout/screenProps';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { getPriceFromQuote, useInstrumentQuote } from '@/core/socket/quotes';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { MostFontScaleInBars } from '@/core/ui/fontScale';
import { Loader } from '@/core/ui/Loader';
import type { ColorCode } from '@/core/ui/palettes';
import type { PressAction } from '@/core/ui/pressAction';
import { getOppositeTradingDirection } from '@/core/util/tradingDirection';
import type { Instrument } from '@/features/instruments/instrument';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { InstrumentMarketStatusIcon } from '@/features/instruments/MarketStatusIcon';
import { showCancelPriceAlertConfirmation } from '../alert-list/removePriceAlerts';
import { useCancelPriceAlert, useCreatePriceAlert, useEditPriceAlert } from '../priceAlertEndpoints';
import type { PriceAlertScreenContext, PriceAlertScreenParams } from '../priceAlertScreen';
import { getPriceAlert, usePriceAlert } from '../priceAlertsStore';
import { priceAlertNoteFlyout } from './priceAlertFlyouts';

type Props = ScreenProps<PriceAlertScreenParams>;

type InstrumentMarketStatusProps = {
  instrument: Instrument;
  direction?: TradingDirection;
  backgroundColor?: ColorCode;
  onPress?: PressAction;
  /**
   * Puts a loader in the place of the market icon; name and price stay.
   */
  isLoading?: boolean;
};

/** What an order of that direction would trade at now. */
export function InstrumentMarketStatus({ instrument, direction, backgroundColor, onPress, isLoading }: InstrumentMarketStatusProps) {
  const formatPrice = useInstrumentPriceFormatter(instrument);
  const quote = useInstrumentQuote(instrument.ticker);
  // Takes the side of the quote opposite to the direction, the reverse of how
  // createPriceAlertFromChart gets a direction from the side shown. Without a direction it is the
  // buy price. As long as there is no price, the name stands alone.
  const price = getPriceFromQuote(quote, direction ? getOppositeTradingDirection(direction) : 'buy');
  return (
    <CoreRow
      alignSelf="center"
      maxWidth="100%"
      height={36}
      borderRadius={18}
      paddingLeft={12}
      paddingRight={14}
      gap={6}
      backgroundColor={backgroundColor ?? 'altBackground'}
      onPress={onPress}
    >
      {isLoading ? (
        <Loader indicatorSize="small" width={16} height={16} />
      ) : (
        instrument.tradable && <InstrumentMarketStatusIcon ticker={instrument.ticker} />
      )}
      <CoreText.DescriptionStrong
        plain
        monospacedDigits
        flexShrink={1}
        numberOfLines={1}
        adjustsFontSizeToFit
        maxFontSizeMultiplier={MostFontScaleInBars}
        lineHeight="compact"
        testID="price-alert-instrument"
      >
        {price ? `${instrument.shortName} · ${formatPrice(price)}` : instrument.shortName}
      </CoreText.DescriptionStrong>
    </CoreRow>
  );
}

export function PriceAlertInstrumentMarketStatus(props: Props) {
  const [{ direction }] = useScreenContext<PriceAlertScreenContext>();
  // Hooks have to run in the same order on each render, so this one is also called when creating,
  // just without an id.
  const alert = usePriceAlert(props.mode === 'edit' ? props.id : undefined);
  // When editing, the instrument follows from the alert. If the alert leaves the store, there is
  // none and nothing is shown.
  const instrument = useInstrument(props.mode === 'edit' ? alert?.instrumentCode : props.ticker);
  return instrument && <InstrumentMarketStatus instrument={instrument} direction={direction} />;
}

export function PriceAlertNoteButton(props: Props) {
  const translate = useTranslate();
  const alert = usePriceAlert(props.mode === 'edit' ? props.id : undefined);
  // The default applies only to undefined. A note that was emptied here is '' in the context and
  // stays empty, instead of the saved one coming back.
  const [{ note = alert?.note ?? '' }, setContext] = useScreenContext<PriceAlertScreenContext>();
  // The button is locked during either request, so the note can't change while the alert is being
  // sent.
  const [isCreating, isChanging] = [useCreatePriceAlert.useIsLoading(), useEditPriceAlert.useIsLoading()];
  return (
    <CoreButton.Icon
      icon={`navigation-direction-price-alert-note-has-note-${note ? 'yes' : 'no'}`}
      iconSize={24}
      aria-label={translate('price-alert.note.title')}
      disabled={isCreating || isChanging}
      testID="price-alert-note"
      onPress={priceAlertNoteFlyout.useOpen(() => ({ value: note, onChange: (next) => setContext({ note: next }) }))}
    />
  );
}

export function PriceAlertDeleteButton(props: Props) {
  const translate = useTranslate();
  const id = props.mode === 'edit' ? props.id : '';
  const remove = async () => {
    // Read at the press and not during render, so it is the alert as it stands then. If it has
    // already gone, nothing is asked.
    const alert = getPriceAlert(id);
    // Closes the screen only after a removal that succeeded. Cancelling the dialog or a failed
    // request leaves it open.
    if (alert && (await showCancelPriceAlertConfirmation(id, alert.instrumentCode))) props.navigation?.close();
  };
  // The loading state is bound to this id, so cancelling another alert doesn't show here.
  return (
    <CoreButton.Icon
      icon="delete-trash"
      iconSize={24}
      aria-label={translate('Accessibility.delete')}
      loading={useCancelPriceAlert.useIsLoading({ path: { id } })}
      testID="price-alert-delete"
      onPress={remove}
    />
  );
}

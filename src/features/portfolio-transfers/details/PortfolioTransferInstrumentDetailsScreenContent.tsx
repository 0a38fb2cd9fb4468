/*
 * Edits the purchase price of one instrument in a transfer, in a form whose single field starts
 * from the price in the transfer details. Saving checks the price against the instrument's limits,
 * then sends the update, and goes back if that succeeded. Both waits are wrapped in holdWhile and
 * show as loading on the button too.
 */
import { useState } from 'react';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { holdWhile } from '@/core/ui/components/globalLoader';
import { TempFormInput } from '@/core/ui/inputs/TempFormInput';
import { FormPage } from '@/core/ui/pages/FormPage';
import { useOneAtATime } from '@/core/util/hooks';
import { extractInstrumentCurrency, extractInstrumentPricePrecision } from '@/features/instruments/instrumentFacts';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useGetPortfolioTransferDetails, useUpdatePortfolioTransferInstrumentPrice } from '../transferEndpoints';
import { useAveragePurchasePriceValidations } from './averagePurchasePrice';

/** Corrects what the customer has paid: gains and losses are counted from it. */
export function PortfolioTransferInstrumentDetailsScreenContent({
  transferId,
  ticker,
  navigation,
}: ScreenProps<{ transferId: number; ticker: string }>) {
  const translate = useTranslate();
  const instrument = useInstrument(ticker);
  const { data: details } = useGetPortfolioTransferDetails({ path: { id: transferId } });
  const asset = details?.instruments?.find((each) => each.ticker === ticker);
  // The wrapping object tells a field that was emptied from one that wasn't touched. With 12.5 in
  // the details, no object gives 12.5, while an object with an undefined price gives undefined and
  // doesn't fall back to 12.5.
  const [changed, setPrice] = useState<{ price: number | undefined }>();
  const price = changed ? changed.price : asset?.price;
  const { isLoading: isChecking, validate } = useAveragePurchasePriceValidations(ticker);
  const { execute, isLoading } = useUpdatePortfolioTransferInstrumentPrice();
  const save = useOneAtATime(async () => {
    // Returns without a message of its own: the form already shows an empty or zero price as
    // missing, and validate alerts about one outside the limits. Until the details hold this
    // ticker there is no asset, and so no id to send.
    if (!asset || !price || !(await holdWhile(validate(price)))) return;
    const result = await holdWhile(execute({ path: { transferId, stockId: asset.id }, body: { price } }));
    if (result.ok) return navigation?.goBack();
    // The update may have gone through although its outcome is unknown, so the details loaded
    // before it may hold an old price.
    if (isOutcomeUnknown(result.error)) useGetPortfolioTransferDetails.invalidate({ path: { id: transferId } });
    result.error.handle();
  });
  return (
    <FormPage
      title={instrument?.fullName ?? ticker}
      description={translate('portfolio-transfer.price.description')}
      missing={price ? undefined : translate('portfolio-transfer.price.missing')}
      button={{ text: translate('UIControls.save'), onPress: save, loading: isLoading || isChecking }}
    >
      <TempFormInput
        inputType="amount"
        label={translate('portfolio-transfer.price.title')}
        value={price}
        onChange={(next) => setPrice({ price: next })}
        currency={instrument && extractInstrumentCurrency(instrument)}
        maximumFractionDigits={instrument && extractInstrumentPricePrecision(instrument)}
        maximumIntegerDigits={12}
      />
    </FormPage>
  );
}

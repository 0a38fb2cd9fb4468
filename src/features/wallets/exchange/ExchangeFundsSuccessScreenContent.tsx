/*
 * Shows the closing page of an exchange: a success title, both amounts as worded by
 * describeExchange, and a button that closes the navigation.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import type { ScreenProps } from '@/core/layout/screenProps';
import { ResultPage } from '@/core/ui/pages/ResultPage';
import { describeExchange } from './describeExchange';
import type { ExchangeFundsSuccessParams } from './exchangeFundsSuccessScreen';

export function ExchangeFundsSuccessScreenContent({ convertedFrom, convertedTo, navigation }: ScreenProps<ExchangeFundsSuccessParams>) {
  const t = useTranslate();
  const languageCode = useTranslationLanguageCode();
  // When either amount is 0 the description is undefined, and the page has just its title and
  // button.
  return (
    <ResultPage
      state="done"
      title={t('UIControls.success')}
      description={describeExchange({ convertedFrom, convertedTo }, languageCode, t)}
      button={{ text: t('UIControls.done'), onPress: () => navigation?.close(), testID: 'next-button' }}
    />
  );
}

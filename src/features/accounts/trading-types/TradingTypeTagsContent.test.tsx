import { render, screen } from '@testing-library/react';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { useGetTradingTypesTagsEndpoint } from '../tradingTypeTags';
import { TradingTypeTagsContent } from './TradingTypeTagsContent';

test('a tag’s figures are written as the customer’s language writes them', () => {
  const query = { dealer: 'KORAUK', residencyCode: 'GB', languageCode: getCurrentTranslationLanguageCode() } as const;
  useGetTradingTypesTagsEndpoint.setData(
    { query },
    { ISA: [{ textKey: 'trading-type.tag.isa-allowance', localizationContext: { amount: 20_000.5 } }] },
  );
  render(<TradingTypeTagsContent tradingType="ISA" dealer="KORAUK" residencyCode="GB" multiline />);
  expect(screen.getByText('Up to 20,000.5 a year')).toBeTruthy();
});

/*
 * Lists the pension's features in two groups, with a risk warning below. One set of parameters,
 * made of rates and document links, fills the placeholders of both lists and of the warning.
 */
import { useMemo } from 'react';
import { getClientDocumentUrlForId } from '@/core/documents/clientDocuments';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { FeatureList } from '@/core/ui/components/FeatureList';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';

/**
 * The interest rate may be missing, for example while it loads; the currency fee is required. The
 * margins go to the outer view unchanged.
 */
type Props = Pick<CoreViewProps, 'marginTop' | 'marginBottom' | 'marginVertical'> & { aerPercent?: string; fxFeePercent: string };

/** What the pension offers, and what it costs. */
export function SippFeatureList({ aerPercent, fxFeePercent, ...margins }: Props) {
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  // Rebuilt when a rate or the language changes, as the links depend on the language.
  const params = useMemo(() => {
    const getUrl = (id: 'invest-terms' | 'terms-and-fees') => getClientDocumentUrlForId(id, 'SIPP', 'KORAUK', languageCode);
    const termsAndFeesUrl = getUrl('terms-and-fees');
    // Without a rate the key is left out altogether, not passed as undefined. The link to terms
    // and fees goes in under two names, one for each placeholder.
    return {
      ...(aerPercent && { aerPercent }),
      fxFeePercent,
      sippInterestOnCashTermsApplyUrl: getUrl('invest-terms'),
      sippAccountTermsAndFeesUrl: termsAndFeesUrl,
      termsAndFeesUrl,
    };
  }, [aerPercent, fxFeePercent, languageCode]);
  return (
    <CoreView {...margins}>
      <FeatureList id="sipp-intro-main" translateParams={params} />
      <GroupHeader
        size="small"
        compact
        disableLeftTitleSpacing
        title={translate('sipp.secondary-features-title')}
        marginTop={20}
        marginBottom={10}
      />
      <FeatureList id="sipp-intro-secondary" translateParams={params} listItemIcon="info" />
      <CoreText.FinePrint lineHeight="compact" textAlign="center" marginTop={20} linkUnderline linkColor="text1">
        {translate('sipp.intro.risk-warning', params)}
      </CoreText.FinePrint>
    </CoreView>
  );
}

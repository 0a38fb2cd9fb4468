/*
 * Lays out the terms block of the order: a heading, a policy text and three rows that open
 * documents. Two rows go through openClientDocument, which picks the document by trading type,
 * dealer and language. The limits and fees are a page of the website instead, opened by
 * openLimitsAndFees. The component holds no state, and the document addresses are worked out only
 * when a row is pressed.
 */
import { getWebsiteBaseUrl } from '@/core/api/apiConfiguration';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem, type ListItemProps } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { openClientDocument } from './openClientDocument';

/**
 * Built at the press and not when the module loads, so it follows a language changed meanwhile. A
 * language code of EN gives the path /en/terms/invest.
 */
const openLimitsAndFees = () =>
  openUrlInBrowser(`${getWebsiteBaseUrl()}/${getCurrentTranslationLanguageCode().toLowerCase()}/terms/invest?section=zelvio-card`);

const DocumentRow = (props: Pick<ListItemProps, 'title' | 'onPress'>) => (
  <ListItem.RightArrow {...props} leftIcon="doc" leftIconSize={24} bottomSeparatorWider />
);

/** What whoever orders a card agrees to. */
export function NewCardDocumentsSection() {
  const t = useTranslate();
  // Used for the policy text alone; the heading and the row titles come from t.
  const translateForDealer = useDealerSpecificTranslate();
  return (
    <>
      <CoreText.ContentTitle role="heading" textAlign="center" marginVertical={25}>
        {t('TermsAndConditions.title')}
      </CoreText.ContentTitle>
      <HorizontalSeparator />
      <CoreText.ContentLight marginVertical={20}>{translateForDealer('cards.new-card.terms-and-policies.content')}</CoreText.ContentLight>
      <HorizontalSeparator />
      <CoreView marginHorizontal={-DefaultScrollViewPadding}>
        <DocumentRow title={t('ContractDoc.investTerms')} onPress={() => openClientDocument({ document: 'invest-terms' })} />
        <DocumentRow
          title={t('cards.new-card.document.issuer-cardholder-agreement')}
          onPress={() => openClientDocument({ document: 'issuer-cardholder-agreement' })}
        />
        <DocumentRow title={t('cards.new-card.document.card-limits-and-fees')} onPress={openLimitsAndFees} />
      </CoreView>
    </>
  );
}

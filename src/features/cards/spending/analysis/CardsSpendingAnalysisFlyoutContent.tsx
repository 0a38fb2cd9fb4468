import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { AiSections } from '@/core/schemas/aiSections';
import { copyToClipboard } from '@/core/ui/components/copyToClipboard';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import type { Converter } from '@/core/ui/markup/Componentify';
import { Bullet } from '@/core/util/symbols';
import { AiSummaryContainerBackground } from '@/features/portfolio/AiSummaryContainerBackground';
import type { SpendingAnalysis } from '../../spendingAnalysisEndpoints';
import { ExpiresInText } from './ExpiresInText';

const Strong = (props: CoreTextProps) => <CoreText.ContentStrong {...props} lineHeight="inherited" color="inherited" />;

/** Amounts stand out from the text. */
const figures: Converter[] = [{ regex: /\p{Sc}\s?\d[\d.,]*\d|\d[\d.,]*\d\s?\p{Sc}/gu, innerText: ({ whole }) => whole, component: Strong }];

export function CardsSpendingAnalysisFlyoutContent({ sections, timeExpiring }: Pick<SpendingAnalysis, 'id' | 'sections' | 'timeExpiring'>) {
  const t = useTranslate();
  return (
    <CoreView gap={20} paddingHorizontal={20} paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      {sections.map((section, index) => (
        <Section key={index} section={section} />
      ))}
      <CoreView alignItems="center">
        <CoreText.FinePrint color="text2" lineHeight="compact" textAlign="center">
          {t('cards.spending-analysis.written-by-ai')}
        </CoreText.FinePrint>
        <ExpiresInText expirationTimestamp={timeExpiring} />
      </CoreView>
    </CoreView>
  );
}

function Section({ section: { headline, items, highlighted, isBordered } }: { section: AiSections[number] }) {
  const copy = (text: string) => {
    copyToClipboard(text);
    AmplitudeLogger.logEvent('ai-text-copied', { analysisType: 'spending', copyType: 'bullet' });
  };
  const Headline = highlighted ? CoreText.Heading : CoreText.ContentTitle;
  const content = (
    <CoreView gap={8}>
      {headline && (
        <Headline plain role="heading" lineHeight="compact">
          {headline}
        </Headline>
      )}
      {items.map(({ type, text }, index) => (
        <CoreView key={index} flexDirection="row" gap={8} noPressFeedback onLongPress={() => copy(text)}>
          {type === 'bullet' && (
            <CoreText.ContentStrong color="brand" lineHeight="compact">
              {Bullet}
            </CoreText.ContentStrong>
          )}
          <CoreText.ContentLight plain converters={figures} flex={1} lineHeight="compact">
            {text}
          </CoreText.ContentLight>
        </CoreView>
      ))}
    </CoreView>
  );
  if (highlighted) {
    return (
      <AiSummaryContainerBackground
        borderRadius={20}
        paddingTop={20}
        paddingHorizontal={20}
        paddingBottom={20}
        ContentComponent={() => content}
      />
    );
  }
  if (!isBordered) return content;
  return (
    <CoreView padding={15} borderRadius={20} borderWidth={1} borderColor="stroke">
      {content}
    </CoreView>
  );
}

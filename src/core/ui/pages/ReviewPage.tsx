import type { ReactNode } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import {
  ReviewOrderContainer,
  ReviewOrderFooterContainer,
  ReviewOrderSummaryList,
  type ReviewOrderSummaryItem,
  ReviewOrderTearLine,
} from '../components/ReviewOrder';
import { CoreAnimations } from '../CoreAnimations';
import { CoreButton, type CoreButtonProps } from '../CoreButton';
import { CoreScrollView } from '../CoreScrollView';
import { CoreText } from '../CoreText';
import { CoreRow, CoreView } from '../CoreView';
import { useIsTextLarge } from '../fontScale';
import { Icon } from '../Icon';
import { ProgressBar } from '../ProgressBar';
import { HorizontalSeparator } from '../separators';
import { useAnnouncement } from '../useAnnouncement';
import { ValueText } from '../ValueText';

export type PageOutcome = {
  /** "waiting" for something that the customer has named, "pending" for whoever works on it. */
  state: 'done' | 'pending' | 'waiting' | 'partly' | 'refused';
  title: string;
  lines?: readonly string[];
  /** In percent, while a part of it is done. */
  progress?: number;
  /** What became of the rest. */
  footnote?: string;
};

const icons = {
  done: { name: 'order-status-type-executed-size-large', color: 'positive' },
  partly: { name: 'order-status-type-partially-executed-size-large', color: 'warning' },
  pending: { name: 'order-status-type-processing-size-large', color: 'altIcon' },
  waiting: { name: 'order-status-type-pending-size-large', color: 'altIcon' },
  refused: { name: 'order-status-type-failed-size-large', color: 'negative' },
} as const;

type Props = {
  /** Whose it is: a picture and a name. */
  head: ReactNode;
  items: readonly ReviewOrderSummaryItem[];
  total?: { label: string; value: string };
  /** What the press does beyond what stands above it. */
  description?: string;
  /** Above the description: what the customer may not have meant. */
  warning?: ReactNode;
  /** Sends it, or leads away once there is an outcome. */
  button: CoreButtonProps;
  /** What became of it. The card stays as it is, and no line moves when a later answer comes. */
  outcome?: PageOutcome;
};

/** A receipt before the press that sends it, and what became of it afterwards. */
export function ReviewPage({ head, items, total, description, warning, button, outcome }: Props) {
  // There it would leave the rows no room.
  const isDescriptionAmongItems = useIsTextLarge();
  const shownDescription = !outcome && (
    <>
      {warning}
      {description && (
        <CoreText.FinePrint textAlign="center" color="text2" {...(isDescriptionAmongItems ? { marginTop: 10 } : { marginBottom: 10 })}>
          {description}
        </CoreText.FinePrint>
      )}
    </>
  );
  return (
    <ReviewOrderContainer shouldSetContainerHeight={outcome !== undefined}>
      {head}
      <CoreAnimations.FadeInOut
        condition={outcome !== undefined}
        flexShrink={1}
        flexGrow={1}
        FalseComponent={() => (
          <>
            <ReviewOrderSummaryList items={items}>{isDescriptionAmongItems && shownDescription}</ReviewOrderSummaryList>
            {total && (
              <>
                <ReviewOrderTearLine />
                <CoreRow justifyContent="space-between" gap={12} padding={20}>
                  <CoreText.ContentRegular flexShrink={1} lineHeight={isDescriptionAmongItems ? 'compact' : undefined}>
                    {total.label}
                  </CoreText.ContentRegular>
                  <ValueText Text={CoreText.Heading} monospacedDigits>
                    {total.value}
                  </ValueText>
                </CoreRow>
              </>
            )}
          </>
        )}
      >
        {outcome && <Outcome {...outcome} />}
      </CoreAnimations.FadeInOut>
      <ReviewOrderFooterContainer>
        {!isDescriptionAmongItems && shownDescription}
        <CoreButton.Primary {...button} />
      </ReviewOrderFooterContainer>
    </ReviewOrderContainer>
  );
}

function Outcome({ state, title, lines = [], progress, footnote }: PageOutcome) {
  const formatPercent = usePercentFormatter('integer');
  useAnnouncement([title, ...lines, footnote].join('\n'));
  return (
    <CoreScrollView bounces={false} contentContainerStyle={{ flexGrow: 1 }}>
      {/* It comes with its text, of which a mere live region says nothing. */}
      <CoreView flexGrow={1} alignItems="center" gap={5} padding={20} role="alert">
        <Icon {...icons[state]} size={56} />
        <CoreText.Heading role="heading" textAlign="center" lineHeight="compact" marginTop={10}>
          {title}
        </CoreText.Heading>
        {progress !== undefined && (
          <CoreRow gap={12} marginVertical={5}>
            <ProgressBar width={200} progress={progress} progressColor={state === 'partly' ? 'warning' : undefined} />
            <CoreText.TinyCaption monospacedDigits>{formatPercent(progress / 100)}</CoreText.TinyCaption>
          </CoreRow>
        )}
        {lines.map((line, index) => (
          <CoreText.ContentLight
            key={index}
            textAlign="center"
            monospacedDigits
            lineHeight="compact"
            color={index > 0 ? 'text2' : undefined}
          >
            {line}
          </CoreText.ContentLight>
        ))}
        {footnote !== undefined && (
          <CoreView flexGrow={1} alignSelf="stretch" justifyContent="flex-end">
            <HorizontalSeparator />
            <CoreRow justifyContent="space-between" minHeight={44}>
              <CoreText.ContentLight flexShrink={1}>{footnote}</CoreText.ContentLight>
              <Icon name="status-warning-fill-no" size={24} color="warning" />
            </CoreRow>
          </CoreView>
        )}
      </CoreView>
    </CoreScrollView>
  );
}

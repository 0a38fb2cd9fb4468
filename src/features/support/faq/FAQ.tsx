import { useMemo, useState } from 'react';
import type { ScrollViewProps } from 'react-native';
import { type TextValues, type Translate, isTakenOut } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { NoResultsImage } from '@/core/ui/images/outcomeImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { openSupportChatConversationsScreen } from '../supportChat';

export type FAQProps = {
  /** Of the list: "extended-market-hours". */
  id: string;
  /** For the placeholders in its texts. */
  translateParams?: TextValues;
  scrollBottomInset?: number;
  scrollIndicatorInsets?: ScrollViewProps['scrollIndicatorInsets'];
  /** From 1. */
  initiallyExpandedQuestionNumber?: number;
};

type Question = { question: string; answer: string };

/** The list of that id, or the more general one: of "interest-on-cash-KORAUK-ISA" at last "interest-on-cash". */
function getQuestions(translate: Translate, id: string, values: TextValues | undefined): Question[] {
  const questions: Question[] = [];
  for (let number = 1; ; number++) {
    const key = `faq.${id}.${number}.question`;
    const question = translate(key, values);
    if (!question || isTakenOut(key, `faq.${id}.1.question`)) break;
    questions.push({ question, answer: translate(`faq.${id}.${number}.answer`, values) ?? '' });
  }
  const end = id.lastIndexOf('-');
  return questions.length > 0 || end === -1 ? questions : getQuestions(translate, id.slice(0, end), values);
}

/** Questions that open to their answers. It scrolls by itself. */
export function FAQ({ id, translateParams, scrollBottomInset, scrollIndicatorInsets, initiallyExpandedQuestionNumber }: FAQProps) {
  const translate = useTranslate();
  const questions = useMemo(() => getQuestions(translate, id, translateParams), [translate, id, translateParams]);
  return (
    <CoreScrollView scrollIndicatorInsets={scrollIndicatorInsets} contentContainerStyle={{ padding: 0, paddingBottom: scrollBottomInset }}>
      {questions.map((question, index) => (
        <QuestionRow
          key={`${id} ${index}`}
          {...question}
          isInitiallyOpen={index + 1 === initiallyExpandedQuestionNumber}
          isLast={index === questions.length - 1}
        />
      ))}
      {questions.length === 0 && (
        <CoreView alignItems="center">
          <PresentationView ImageComponent={NoResultsImage} title={translate('faq.empty')} />
          <CoreButton.PrimarySmall text={translate('faq.ask')} onPress={() => openSupportChatConversationsScreen('faq')} />
        </CoreView>
      )}
    </CoreScrollView>
  );
}

function QuestionRow({ question, answer, isInitiallyOpen, isLast }: Question & { isInitiallyOpen: boolean; isLast: boolean }) {
  const [isOpen, setOpen] = useState(isInitiallyOpen);
  const Title = isOpen ? CoreText.ContentStrong : CoreText.ContentLight;
  return (
    <CoreView paddingLeft={DefaultScrollViewPadding}>
      <CoreRow
        gap={12}
        minHeight={47}
        paddingTop={14}
        paddingBottom={5}
        hitSlop={{ bottom: 9 }}
        paddingRight={DefaultScrollViewPadding}
        onPress={() => setOpen(!isOpen)}
        aria-expanded={isOpen}
      >
        <Title flex={1} lineHeight="compact">
          {question}
        </Title>
        <Icon name={`direction-direction-${isOpen ? 'up' : 'down'}-thickness-default`} size={16} color="altIcon" />
      </CoreRow>
      <CoreAnimations.Collapsible collapsed={!isOpen} collapseDuration={200} expandDuration={200} comesIntoSight>
        <CoreText.ContentLight color="text2" paddingRight={60} paddingBottom={5}>
          {answer}
        </CoreText.ContentLight>
      </CoreAnimations.Collapsible>
      <CoreView height={9} />
      {!isLast && <HorizontalSeparator />}
    </CoreView>
  );
}

/*
 * Shows one button for each possible answer to a card or challenge question and hands the pressed
 * one's id to onAnswer. The texts are looked up by question and id.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

type Props = { question: 'card' | 'challenge'; answers: readonly string[]; onAnswer: (answer: string) => void };

export function CardCheckoutFlyoutContent({ question, answers, onAnswer }: Props) {
  const translate = useTranslate();
  // Undefined until the first press. From then on the pressed button shows as loading and the
  // others are disabled; nothing here sets it back.
  const [answer, setAnswer] = useState<string>();
  return (
    <CoreView paddingHorizontal={20} paddingBottom={20} gap={10}>
      <CoreText.DescriptionLight color="text2" textAlign="center" marginBottom={10}>
        {translate(`card-checkout.${question}.description`)}
      </CoreText.DescriptionLight>
      {answers.map((id) => (
        <CoreButton.Secondary
          key={id}
          text={translate(`card-checkout.${question}.${id}`)}
          loading={id === answer}
          disabled={answer !== undefined && id !== answer}
          onPress={() => {
            setAnswer(id);
            onAnswer(id);
          }}
          testID={`card-checkout-${id}`}
        />
      ))}
    </CoreView>
  );
}

import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

const lines = ['cards.set-pin.description.line1', 'cards.set-pin.description.line2', 'cards.set-pin.description.line3'] as const;

export function CardSetPinInstructions() {
  const t = useTranslate();
  return (
    <CoreView gap={10}>
      {lines.map((line) => (
        <BulletPoint key={line} text={t(line)} />
      ))}
    </CoreView>
  );
}

function BulletPoint({ text }: { text: string }) {
  return (
    <CoreView flexDirection="row">
      <CoreText.DescriptionLight color="text2" aria-hidden>
        {'  •  '}
      </CoreText.DescriptionLight>
      <CoreText.DescriptionLight flex={1} color="text2">
        {text}
      </CoreText.DescriptionLight>
    </CoreView>
  );
}

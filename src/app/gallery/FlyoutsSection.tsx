import { useState } from 'react';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { Icon } from '@/core/ui/Icon';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';

const SHARE = 'You own a part of the company. When it pays a dividend, you get your part of it, and it goes to your cash.';

const longFlyout = registerFlyout({
  id: 'galleryLong',
  header: { getTitle: () => 'Everything you may want to know', getDescription: () => 'Updated today' },
  content: () => (
    <CoreText.ContentLight paddingHorizontal={20} paddingBottom={40}>
      {`${SHARE}\n\n`.repeat(12)}
    </CoreText.ContentLight>
  ),
  shouldAvoidKeyboard: false,
});

const Picture = () => <Icon name="circular-check" size={96} color="positive" />;

export function FlyoutsSection() {
  const [answer, setAnswer] = useState('');
  const info = infoFlyout.useOpen(() => ({ title: 'What is a share?', text: SHARE }));
  const long = longFlyout.useOpen();
  const confirm = () =>
    presentationFlyout.open({
      ImageComponent: Picture,
      title: 'Move to a new phone?',
      subtitle: 'You will be logged out here, and your orders stay as they are.',
      primaryButton: { text: 'Move', onPress: (close) => (setAnswer('moved'), close()) },
      secondaryButton: { text: 'Not now', onPress: (close) => close() },
    });
  return (
    <CoreScrollView contentContainerStyle={{ padding: 20, gap: 12, alignItems: 'flex-start' }}>
      <CoreButton.SecondarySmall text="Explanation" onPress={info} />
      <CoreButton.SecondarySmall text="Long text" onPress={long} />
      <CoreButton.SecondarySmall text="Confirmation" onPress={confirm} />
      <CoreText.DescriptionLight testID="answer">{answer}</CoreText.DescriptionLight>
    </CoreScrollView>
  );
}

import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreRow } from '@/core/ui/CoreView';

const noop = () => {};

export function ButtonsSection() {
  return (
    <CoreScrollView contentContainerStyle={{ padding: 20, gap: 12 }}>
      {Object.entries(CoreButton).map(([name, Button]) => (
        <CoreRow key={name} gap={8} flexWrap="wrap">
          <Button
            text={name}
            flex={name.endsWith('y') || name === 'Outlined' ? 1 : undefined}
            icon={name === 'Icon' ? 'info' : undefined}
            onPress={noop}
          />
          <Button text="Off" icon={name === 'Icon' ? 'info' : undefined} disabled onPress={noop} />
          <Button text="Busy" loading onPress={noop} />
        </CoreRow>
      ))}
    </CoreScrollView>
  );
}

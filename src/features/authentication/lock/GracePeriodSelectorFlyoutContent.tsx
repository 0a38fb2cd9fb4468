import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { useChangePasscodePreferences } from '../passcodeEndpoints';
import { usePasscodeGracePeriod } from '../passcodeStorage';
import { GracePeriodOptions, getGracePeriodForLogging } from './passcodeGracePeriod';

export function GracePeriodSelectorFlyoutContent({ close }: FlyoutContentProps) {
  const translate = useTranslate();
  const { bottom } = useContainerSafeAreaInsets();
  const [gracePeriod, setGracePeriod] = usePasscodeGracePeriod();
  return (
    <CoreView role="radiogroup" paddingBottom={bottom}>
      {GracePeriodOptions.map(({ value, getText }, index) => (
        <ListItem.Master
          key={value}
          title={getText(translate)}
          titleColor={value === gracePeriod ? 'brand' : undefined}
          selected={value === gracePeriod}
          leftColumn
          bottomSeparator={index < GracePeriodOptions.length - 1}
          onPress={() => {
            // The device keeps to it whether the service heard of it or not.
            void useChangePasscodePreferences.execute({ body: { gracePeriodSeconds: getGracePeriodForLogging(value) } });
            void setGracePeriod(value);
            close();
          }}
        />
      ))}
    </CoreView>
  );
}

import { useRef } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PieIconType } from '@/core/schemas/pies';
import { type ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import type { CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { CoreInput } from '@/core/ui/inputs/CoreInput';
import { PieCompositionOverview } from '@/features/pies/PieCompositionOverview';
import { PieIcon } from '@/features/pies/PieIcon';
import { PieSize } from '@/features/pies/pieSizes';
import { hasFinePointer } from '@/platform/finePointer';
import { toRingSlices } from '../allocation/ringSlices';
import { pieIconFlyout } from './pieIconFlyout';

const MAX_LENGTH = 50;

type Props = {
  slices: Parameters<typeof toRingSlices>[0];
  name: string;
  onNameChange: (name: string) => void;
  icon?: string;
  iconType?: PieIconType;
  onIconChange: (icon: string | undefined) => void;
  /** It can only be exchanged then, and not be taken away. */
  isIconSaved?: boolean;
  button: CoreButtonProps;
};

/** What a pie is called, and the picture in its middle. */
export function PieIdentityForm({ slices, name, onNameChange, icon, iconType, onIconChange, isIconSaved = false, button }: Props) {
  const translate = useTranslate();
  const field = useRef<ShakeableHandle>(null);
  const choose = pieIconFlyout.useOpen(() => ({
    currentIcon: iconType === 'TICKER' ? undefined : icon,
    canHaveNone: !isIconSaved,
    onSelected: onIconChange,
  }));
  const isNamed = name.trim() !== '';
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: 20, gap: 20 }}
      bottomActionsProps={{
        primaryButton: {
          ...button,
          faded: !isNamed,
          onPress: isNamed ? button.onPress : () => field.current?.shake('entry'),
          testID: 'submit-identity',
        },
      }}
    >
      <CoreView
        alignItems="center"
        gap={10}
        marginTop={10}
        onPress={choose}
        aria-label={translate('create-pie.icon')}
        testID="choose-pie-icon"
      >
        <PieCompositionOverview slices={toRingSlices(slices)} size={PieSize.Medium} renderAllSlicesAsBalanced>
          {icon ? <PieIcon icon={icon} iconType={iconType} size={60} noBackground /> : <Icon name="16-plus" size={24} color="brand" />}
        </PieCompositionOverview>
        <CoreText.DescriptionRegular color="brand">{translate('create-pie.icon')}</CoreText.DescriptionRegular>
      </CoreView>
      <CoreAnimations.Shakeable ref={field}>
        <CoreInput.Outlined
          label={translate('create-pie.name')}
          value={name}
          onChange={onNameChange}
          maxLength={MAX_LENGTH}
          // At a computer no keyboard covers the picture.
          autoFocus={name === '' || hasFinePointer()}
          testID="pie-name"
        />
      </CoreAnimations.Shakeable>
    </CoreScrollView>
  );
}

import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { Skeleton } from '@/core/ui/Skeleton';

type Props = Pick<CoreViewProps, 'onPress' | 'testID'> & {
  title: string;
  description?: string;
  finePrint?: string;
  leftIcon?: string;
  leftIconSize?: number;
  rightIcon?: string;
  rightIconSize?: number;
  onLinkPress?: CoreTextProps['onLinkPress'];
  loading?: boolean;
};

const Placeholder = () => (
  <CoreRow gap={12}>
    <Skeleton.Skull diameter={50} borderRadius={15} />
    <CoreView flex={1} gap={6}>
      <Skeleton.Bone width="40%" height={13} />
      <Skeleton.Bone width="90%" height={13} />
      <Skeleton.Bone width="70%" height={13} />
    </CoreView>
  </CoreRow>
);

/** One thing to know, with its picture. */
export function InfoTile({
  title,
  description,
  finePrint,
  leftIcon,
  leftIconSize = 24,
  rightIcon,
  rightIconSize = 16,
  onLinkPress,
  loading = false,
  ...props
}: Props) {
  return (
    <CoreView {...props} padding={15} borderRadius={20} backgroundColor="altBackground">
      <CoreAnimations.FadeInOut condition={!loading} FalseComponent={Placeholder}>
        <CoreRow gap={12}>
          {leftIcon && (
            <Icon name={leftIcon} size={leftIconSize} color="text1" containerSize={50} borderRadius={15} backgroundColor="mainBackground" />
          )}
          <CoreView flex={1} gap={2}>
            <CoreText.ContentStrong lineHeight="compact">{title}</CoreText.ContentStrong>
            {description && (
              <CoreText.DescriptionLight lineHeight="compact" onLinkPress={onLinkPress}>
                {description}
              </CoreText.DescriptionLight>
            )}
            {finePrint && (
              <CoreText.FinePrint lineHeight="compact" color="text2" onLinkPress={onLinkPress}>
                {finePrint}
              </CoreText.FinePrint>
            )}
          </CoreView>
          {rightIcon && <Icon name={rightIcon} size={rightIconSize} containerSize={32} color="altIcon" />}
        </CoreRow>
      </CoreAnimations.FadeInOut>
    </CoreView>
  );
}

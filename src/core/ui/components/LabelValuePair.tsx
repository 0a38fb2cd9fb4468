import type { ComponentType } from 'react';
import { CoreText } from '../CoreText';
import { CoreView, type CoreViewProps } from '../CoreView';
import { Icon } from '../Icon';
import { HorizontalSeparator } from '../separators';

type Props = Omit<CoreViewProps, 'children'> & {
  labelText: string;
  valueText?: string;
  /** Explains the label, which then has an icon. */
  onInfoButtonPress?: CoreViewProps['onPress'];
  RightContent?: ComponentType;
  bottomSeparator?: boolean;
  bottomSeparatorHeight?: number;
};

export const LabelValuePair = ({
  labelText,
  valueText,
  onInfoButtonPress,
  RightContent,
  bottomSeparator,
  bottomSeparatorHeight,
  ...props
}: Props) => (
  <CoreView {...props}>
    <CoreView flexDirection="row" alignItems="center" justifyContent="space-between" paddingBottom={bottomSeparator ? 10 : 0}>
      <CoreView flexShrink={1}>
        <CoreView flexDirection="row" alignItems="center" gap={8} onPress={onInfoButtonPress}>
          <CoreText.Caption>{labelText}</CoreText.Caption>
          {onInfoButtonPress && <Icon name="info-small" size={16} color="icon" />}
        </CoreView>
        {valueText ? (
          <CoreText.DescriptionLight plain fontSize={17}>
            {valueText}
          </CoreText.DescriptionLight>
        ) : null}
      </CoreView>
      {RightContent && <RightContent />}
    </CoreView>
    {bottomSeparator && <HorizontalSeparator height={bottomSeparatorHeight} />}
  </CoreView>
);

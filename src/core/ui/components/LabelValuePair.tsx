import type { ComponentType } from 'react';
import { CoreText } from '../CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '../CoreView';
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
    <CoreRow justifyContent="space-between" paddingBottom={bottomSeparator ? 10 : 0}>
      <CoreView flexShrink={1}>
        <CoreRow gap={8} onPress={onInfoButtonPress}>
          <CoreText.Caption>{labelText}</CoreText.Caption>
          {onInfoButtonPress && <Icon name="info-small" size={16} color="icon" />}
        </CoreRow>
        {valueText ? (
          <CoreText.DescriptionLight plain fontSize={17}>
            {valueText}
          </CoreText.DescriptionLight>
        ) : null}
      </CoreView>
      {RightContent && <RightContent />}
    </CoreRow>
    {bottomSeparator && <HorizontalSeparator height={bottomSeparatorHeight} />}
  </CoreView>
);

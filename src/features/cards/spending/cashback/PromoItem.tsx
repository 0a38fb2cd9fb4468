import type { ComponentType } from 'react';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';

type Props = {
  icon: string;
  title: string;
  description?: string;
  TitleTextComponent?: ComponentType<CoreTextProps>;
  bottomSeparator?: boolean;
};

const Title = (props: CoreTextProps) => <CoreText.ContentTitle {...props} weight={600} lineHeight="compact" />;

/** What something offers, with a sign beside it. */
export function PromoItem({ icon, title, description, TitleTextComponent: TitleText = Title, bottomSeparator }: Props) {
  return (
    <CoreView>
      <CoreView flexDirection="row" gap={16} paddingHorizontal={DefaultScrollViewPadding} paddingBottom={bottomSeparator ? 20 : 0}>
        <Icon name={icon} size={28} containerSize={32} color="brand" />
        <CoreView flex={1} gap={3}>
          <TitleText>{title}</TitleText>
          {description ? (
            <CoreText.ContentRegular color="text2" lineHeight="compact">
              {description}
            </CoreText.ContentRegular>
          ) : null}
        </CoreView>
      </CoreView>
      {bottomSeparator && <HorizontalSeparator marginLeft={60} marginRight={20} />}
    </CoreView>
  );
}

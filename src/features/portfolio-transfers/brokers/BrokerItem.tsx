import { Fragment, memo, useMemo } from 'react';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { RemoteAvatar, type RemoteAvatarProps } from '@/core/ui/RemoteAvatar';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';

const SIZE = 50;

export const BrokerAvatar = ({ resourcesKey, ...props }: Omit<RemoteAvatarProps, 'imagePath'> & { resourcesKey: string }) => (
  <RemoteAvatar round {...props} imagePath={`broker_${resourcesKey}`} />
);

type Props = Pick<CoreViewProps, 'marginBottom'> & {
  name: string;
  resourcesKey: string;
  /** What was searched for. */
  highlightedNamePart?: string;
  onPress?: (name: string) => unknown;
  bottomSeparator?: boolean;
};

/** The name in pieces, of which every second one is what was searched for, in the name's own letters. */
export const splitByMatches = (name: string, part: string): string[] =>
  part ? name.split(new RegExp(`(${part.replace(/[-/\\^$*+?.()|[\]{}]/g, '\\$&')})`, 'gi')) : [name];

export const BrokerItem = memo(function BrokerItem({
  name,
  resourcesKey,
  highlightedNamePart = '',
  onPress,
  bottomSeparator,
  ...props
}: Props) {
  const pieces = useMemo(() => splitByMatches(name, highlightedNamePart), [name, highlightedNamePart]);
  return (
    <CoreRow
      {...props}
      gap={12}
      paddingVertical={12}
      paddingHorizontal={DefaultScrollViewPadding}
      hoverPressBaseColor="hover"
      onPress={onPress && (() => onPress(name))}
      aria-label={name}
      testID={`broker-item-${name}`}
    >
      <BrokerAvatar resourcesKey={resourcesKey} size={SIZE} fallbackString={name} />
      <CoreView flex={1} minHeight={SIZE} justifyContent="center">
        <CoreText.ContentTitle plain lineHeight="compact" numberOfLines={2}>
          {pieces.map((piece, index) =>
            index % 2 === 1 ? (
              <CoreText.ContentTitle key={index} plain color="brand">
                {piece}
              </CoreText.ContentTitle>
            ) : (
              <Fragment key={index}>{piece}</Fragment>
            ),
          )}
        </CoreText.ContentTitle>
      </CoreView>
      {bottomSeparator && <HorizontalSeparator position="absolute" bottom={0} left={20} right={20} />}
    </CoreRow>
  );
});

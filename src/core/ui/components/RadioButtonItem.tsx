import { type ReactNode, useMemo } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import { CoreView, type CoreViewProps, type MarginKey } from '../CoreView';
import { ListItem, type ListItemProps } from '../ListItem';

type RadioButtonProps = { selected: boolean; outerCircleSize?: number; innerCircleSize?: number; onSelect?: CoreViewProps['onPress'] };

/** A ring, with a dot in the one that is chosen. */
export function TavoRadioButton({ selected, outerCircleSize = 28, innerCircleSize = 12, onSelect }: RadioButtonProps) {
  return (
    <CoreView
      width={outerCircleSize}
      height={outerCircleSize}
      margin={2}
      borderRadius={outerCircleSize / 2}
      borderWidth={1}
      borderColor="strongStroke"
      alignItems="center"
      justifyContent="center"
      onPress={onSelect}
      {...(onSelect && { role: 'radio', 'aria-checked': selected })}
    >
      {selected && <CoreView width={innerCircleSize} height={innerCircleSize} borderRadius={innerCircleSize / 2} backgroundColor="brand" />}
    </CoreView>
  );
}

type Props<Id extends string> = Pick<CoreViewProps, MarginKey> &
  Pick<ListItemProps, 'title' | 'description' | 'small' | 'disabled' | 'bottomSeparator'> & {
    id: Id;
    selected: boolean;
    onPress: (id: Id) => void;
    /** Beneath the chosen one. */
    children?: ReactNode;
  };

export function RadioButtonItem<Id extends string>({
  id,
  title,
  description,
  selected,
  onPress,
  small,
  disabled,
  bottomSeparator,
  children,
  ...margins
}: Props<Id>) {
  const Button = useMemo(() => () => <TavoRadioButton selected={selected} />, [selected]);
  return (
    <CoreView {...margins}>
      <CoreView
        role="radio"
        aria-checked={selected}
        aria-label={description ? undefined : title}
        hoverPressBaseColor="hover"
        onPress={useEventCallback(() => onPress(id))}
        disabled={disabled}
        aria-disabled={disabled}
        testID={id}
      >
        <ListItem.Master
          {...{ title, description, small, bottomSeparator }}
          faded={disabled}
          backgroundColor="transparent"
          LeftColumnContentComponent={Button}
        />
      </CoreView>
      {selected && children}
    </CoreView>
  );
}

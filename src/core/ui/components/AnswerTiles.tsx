import { CoreView } from '../CoreView';
import { ListItem } from '../ListItem';
import type { SelectableItem } from './SelectableList';

type Props = { items: readonly SelectableItem[]; selectedItemId?: string; onSelect: (id: string) => void };

/** A few answers of which one is chosen. For more there is `SelectableList`. */
export function AnswerTiles({ items, selectedItemId, onSelect }: Props) {
  return (
    <CoreView role="radiogroup" gap={10}>
      {items.map(({ id, title, description, testID }) => {
        const selected = id === selectedItemId;
        return (
          <CoreView
            key={id}
            role="radio"
            aria-checked={selected}
            aria-label={description ? undefined : title}
            testID={testID}
            minHeight={56}
            borderRadius={15}
            overflow="hidden"
            backgroundColor={selected ? 'highlightBrand' : 'altBackground'}
            hoverPressBaseColor={selected ? 'highlightBrand' : 'hover'}
            onPress={() => onSelect(id)}
          >
            <ListItem.Master {...{ title, description, selected }} backgroundColor="transparent" />
          </CoreView>
        );
      })}
    </CoreView>
  );
}

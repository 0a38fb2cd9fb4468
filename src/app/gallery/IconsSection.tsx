/*
 * Draws every icon in the drawings table by name in a wrapping grid, so an icon added to that
 * table appears here by itself.
 */
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { icons } from '@/core/ui/iconDrawings';

export function IconsSection() {
  return (
    <CoreScrollView contentContainerStyle={{ padding: 20 }}>
      <CoreView flexDirection="row" flexWrap="wrap" gap={2}>
        {Object.keys(icons).map((name) => (
          <Icon key={name} name={name} size={24} containerSize={33} />
        ))}
      </CoreView>
    </CoreScrollView>
  );
}

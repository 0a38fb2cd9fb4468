/*
 * Lists the gallery's sections as pressable rows, each of which navigates to its section's screen;
 * the names double as React keys, so two sections can't share one.
 */
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { gallerySections } from './gallery';

export function GalleryScreenContent() {
  return (
    <CoreScrollView contentContainerStyle={{ padding: 12 }}>
      {gallerySections.map(({ name, screen }) => (
        <CoreView
          key={name}
          padding={12}
          borderRadius={12}
          hoverPressBaseColor="hover"
          onPress={() => screen.open({}, { behaviour: 'navigate' })}
        >
          <CoreText.ContentRegular>{name}</CoreText.ContentRegular>
        </CoreView>
      ))}
    </CoreScrollView>
  );
}

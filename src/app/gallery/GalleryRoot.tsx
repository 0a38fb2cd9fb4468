/*
 * Installs a tabs frame, themed if the query asks for it, then shows the gallery tab and opens the
 * section named in the query.
 */
import { registerTabsFrame } from '@/core/layout/registry';
import { showTabs } from '@/core/layout/tabs';
import { TabsContentOutlet } from '@/core/layout/TabsContentOutlet';
import { ThemeNameSchema } from '@/core/ui/palettes';
import { SkeletonColorRoot } from '@/core/ui/Skeleton';
import { ThemeOverride } from '@/core/ui/theme';
import { gallerySections, galleryTab } from './gallery';

/** Puts the gallery in place of the app: `/?gallery`, `/?gallery=Buttons&theme=navy`. */
export function showGallery(query: URLSearchParams): void {
  // A missing or unknown theme gives undefined instead of throwing, and the frame is then left
  // without an override.
  const themeName = ThemeNameSchema.safeParse(query.get('theme')).data;
  const tabs = (
    <SkeletonColorRoot>
      <TabsContentOutlet />
    </SkeletonColorRoot>
  );
  registerTabsFrame(() => (themeName ? <ThemeOverride themeName={themeName}>{tabs}</ThemeOverride> : tabs));
  showTabs(galleryTab.id);
  // A name that matches no section opens nothing.
  void gallerySections.find(({ name }) => name === query.get('gallery'))?.screen.open({}, { behaviour: 'navigate' });
}

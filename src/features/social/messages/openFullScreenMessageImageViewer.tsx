import type { ProfileDecoration } from '@/core/schemas/socialProfiles';
import { openFullScreenImageViewer } from '@/core/ui/components/openFullScreenImageViewer';
import { FullScreenMessageImageViewerHeader } from './FullScreenMessageImageViewerHeader';

type Options = {
  url: string;
  width?: number | null;
  height?: number | null;
  profileUsername?: string;
  profileAvatarUrl?: string;
  profileDecorations?: readonly ProfileDecoration[];
  captionBelowUsername?: string;
};

/** A message's picture on black, under the name of who has sent it. */
export function openFullScreenMessageImageViewer({ url, width, height, ...author }: Options): void {
  void openFullScreenImageViewer({
    url,
    width,
    height,
    HeaderComponent: (props) => <FullScreenMessageImageViewerHeader {...author} {...props} />,
  });
}

/*
 * Sets the largest dimensions and the range of bytes for a picture's original and for its smaller
 * preview.
 */
import { SizeMB } from '@/core/storage/files';
import type { ImageLimits } from '@/core/storage/images';

export const OriginalSocialImageRestrictions: ImageLimits = {
  dimensions: { width: 2500, height: 2500 },
  sizeBytes: { min: 0.5 * SizeMB, max: 0.5 * SizeMB },
};

export const PreviewSocialImageRestrictions: ImageLimits = {
  dimensions: { width: 1000, height: 1000 },
  sizeBytes: { min: 0.1 * SizeMB, max: 0.2 * SizeMB },
};

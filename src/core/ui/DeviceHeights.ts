/** A window or container at most as high as one of these takes the compact layout: smaller titles and pictures. */
export const DeviceHeights = { iPhone5: 568, iPhone8: 667, iPhone8Plus: 736 } as const;

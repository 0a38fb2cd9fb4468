/*
 * Checks the fitting, encoding and validating of images against files in the cache directory. The
 * platform's encoder is replaced by a mock that writes a new file whose size follows from the
 * quality, so compression can be traced in round numbers. The tests then read the mock's calls to
 * see which files were encoded, in which order and with what options. They also look at which
 * files remain, because intermediate pictures must be deleted while the original is kept.
 */
import { FileSystemDirectories, writeFileAsBytes } from '@/platform/files';
import { type Image, saveImage } from '@/platform/images';
import { getFileExists } from './files';
import {
  compressImage,
  fitImageLimits,
  getHeightKeepingAspectRatio,
  getWidthKeepingAspectRatio,
  isImage,
  maybeResizeAndCompressImage,
  validateMinDimensionsForUri,
} from './images';

const { cache } = FileSystemDirectories;

// Dimensions are fixed at 300 by 200, whatever the file. The encoder has no behaviour until
// `beforeEach` gives it one.
jest.mock('@/platform/images', () => ({ getImageDimensions: async () => ({ width: 300, height: 200 }), saveImage: jest.fn() }));

/**
 * Counts on across the tests, so that no two images share a file and a check for a deleted one
 * can't find another's.
 */
let count = 0;
async function addImage(size: number, width: number, height: number, base64?: string): Promise<Image> {
  const uri = `${cache}${count++}.jpg`;
  await writeFileAsBytes(uri, new Uint8Array(size));
  return { uri, width, height, base64 };
}

const saving = jest.mocked(saveImage);
const savedSources = () => saving.mock.calls.map(([uri]) => uri);
const savedOptions = () => saving.mock.calls.map(([, options]) => options);

/** Encodes to 400 kB times the quality. */
beforeEach(() => {
  jest.spyOn(console, 'debug').mockImplementation();
  saving.mockReset();
  // A side that isn't given becomes 100 and doesn't follow the aspect ratio, which is why the
  // tests compare the resized side alone.
  saving.mockImplementation((_, { resize, quality = 1, base64 }) =>
    addImage(400_000 * quality, resize?.width ?? 100, resize?.height ?? 100, base64 ? 'AAAA' : undefined),
  );
});

test('what counts as an image', () => {
  const uris = ['a.JPG', 'a.png?size=2', 'data:image/png;base64,AA==', 'a.webp', 'a.pdf', 'a', undefined];
  expect(uris.map(isImage)).toEqual([true, true, true, false, false, false, false]);
});

test('aspect ratios', () => {
  expect(getHeightKeepingAspectRatio(300, { width: 600, height: 400 })).toBe(200);
  expect(getHeightKeepingAspectRatio(300, { width: 0, height: 50 })).toBe(50);
  expect(getWidthKeepingAspectRatio(300, { width: 400, height: 600 })).toBe(200);
  expect(getWidthKeepingAspectRatio(300, { width: 50, height: 0 })).toBe(50);
});

// At exactly 1000 wide the image is encoded just for its base64. Beyond the limits the side that
// exceeds its own by the larger factor is set: 4000 by 3000 gives 4 against 3, so the width. A
// square ties and takes the height.
test.each([
  ['within the limits', 900, 900, true, undefined],
  ['as wide as the limit', 1000, 400, true, { width: 1000 }],
  ['as wide as the limit, without base64', 1000, 400, false, undefined],
  ['too wide', 4000, 3000, false, { width: 1000 }],
  ['too high', 3000, 4000, true, { height: 1000 }],
  ['too large and square', 2000, 2000, true, { height: 1000 }],
])('an image %s', async (_, width, height, provideBase64, resize) => {
  const originalImage = await addImage(10, width, height);
  const fitted = await fitImageLimits({ originalImage, limits: { dimensions: { width: 1000, height: 1000 } }, provideBase64 });
  expect(savedOptions().map((options) => options.resize)).toEqual(resize ? [resize] : []);
  expect(fitted).toMatchObject(resize ?? originalImage);
});

// In the first row the target is 200,000 bytes: quality 0.9 gives 360,000, and 0.5 gives 200,000,
// which is no longer above it. In the third even 0.1 leaves 40,000, far above 1000.
test.each([
  ['is encoded until it is small enough', 400_000, { min: 100_000, max: 200_000 }, false, [0.9, 0.8, 0.7, 0.6, 0.5]],
  ['that is small enough stays', 150_000, { min: 100_000, max: 200_000 }, false, []],
  ['that stays too large is given up after nine rounds', 400_000, { max: 1000 }, false, [0.9, 0.8, 0.7, 0.6, 0.5, 0.4, 0.3, 0.2, 0.1]],
  ['that is small enough gets its base64', 150_000, { min: 100_000, max: 200_000 }, true, [1]],
])('an image %s', async (_, size, sizeBytes, provideBase64, qualities) => {
  const originalImage = await addImage(size, 100, 100);
  const compressed = await compressImage({ originalImage, limits: { sizeBytes }, provideBase64 });
  expect(savedOptions().map((options) => options.quality)).toEqual(qualities);
  expect(compressed.base64).toBe(provideBase64 ? 'AAAA' : undefined);
  // Only the original and the result are left.
  const left = await Promise.all(savedSources().map(getFileExists));
  // The sources are the original and the intermediate files, the result not being among them. So
  // one is left after any encoding, and the list is empty without one.
  expect(left.filter(Boolean)).toHaveLength(qualities.length && 1);
  expect(await getFileExists(compressed.uri)).toBe(true);
});

test('a picked image is fitted and compressed, with base64', async () => {
  const originalImage = await addImage(400_000, 4000, 3000);
  const limits = { dimensions: { width: 1000, height: 1000 }, sizeBytes: { min: 100_000, max: 300_000 } };
  const result = await maybeResizeAndCompressImage({ originalImage, limits });
  // Fitting encodes at full quality, 400,000 bytes. The target is 300,000, so 0.9 (360,000) and
  // 0.8 (320,000) are too large and 0.7 (280,000) ends the loop.
  expect(savedOptions().map(({ resize, quality }) => resize ?? quality)).toEqual([{ width: 1000 }, 0.9, 0.8, 0.7]);
  expect(result.base64).toBe('AAAA');
  // The second source is the fitted image, which compression takes for its original and therefore
  // leaves to the caller to delete.
  expect(await getFileExists(savedSources()[1]!)).toBe(false);
  expect(await getFileExists(originalImage.uri)).toBe(true);
});

test('minimum dimensions hold for images alone', async () => {
  // The height of 200 fails, though the width of 300 would do. A side equal to the minimum passes.
  expect(await validateMinDimensionsForUri(250, 'a.jpg')).toBe(false);
  expect(await validateMinDimensionsForUri(200, 'a.jpg')).toBe(true);
  expect(await validateMinDimensionsForUri(250, 'a.pdf')).toBe(true);
});

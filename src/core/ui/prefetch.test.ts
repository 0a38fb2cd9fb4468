import { Image } from 'expo-image';
import { Prefetch } from './prefetch';

// The test's page loads no pictures.
const fetchPictures = jest.spyOn(Image, 'prefetch');

test('pictures wait for the start, come back after a failure, and later ones are fetched at once', async () => {
  const shipped = { uri: '/light.svg' };
  Prefetch.enqueue(shipped);
  Prefetch.enqueue(shipped);
  Prefetch.enqueue(7);
  Prefetch.enqueue('https://x.example/1.png');
  expect(fetchPictures).not.toHaveBeenCalled();

  fetchPictures.mockResolvedValueOnce(false);
  await expect(Prefetch.load()).rejects.toThrow('could not be loaded');
  fetchPictures.mockResolvedValue(true);
  await Prefetch.load();
  expect(fetchPictures.mock.calls).toEqual([[['/light.svg', 'https://x.example/1.png']], [['/light.svg', 'https://x.example/1.png']]]);

  Prefetch.enqueue('/later.svg');
  await new Promise((resolve) => setTimeout(resolve));
  expect(fetchPictures).toHaveBeenLastCalledWith(['/later.svg']);
});

/** A page gets its newest version when it loads. */
export async function openStorePage(): Promise<void> {
  window.location.reload();
}

/** Pixels at the usual text size. An amount that is higher doesn't fit on its line. */
const tallest = 33;
const smallest = 12;
const usualSize = 16;

/** Gives long amounts the whole width, then smaller digits, as long as these can still be read. */
export function ReactivateAmountSizeFormat(page: Element): void {
  const scale = sizeOf(document.documentElement) / usualSize;
  for (const block of page.querySelectorAll<HTMLElement>('.as-amt-ctnt')) {
    const isTooHigh = () => block.offsetHeight > tallest * scale;
    const row = block.closest('.accinfo-container-la');
    const amount = block.querySelector<HTMLElement>('.as-libal-amt');
    const superscript = block.querySelector<HTMLElement>('.as-sup');
    if (!amount || !superscript) continue;
    // There may be more room than the last time.
    row?.classList.remove('largeAmountHandlingWidth');
    for (const part of [amount, superscript]) part.style.fontSize = '';
    if (!isTooHigh()) continue;
    row?.classList.add('largeAmountHandlingWidth');
    while (isTooHigh() && sizeOf(amount) - 2 >= smallest * scale) {
      amount.style.fontSize = `${sizeOf(amount) - 2}px`;
      superscript.style.fontSize = `${Math.max(sizeOf(superscript) - 1, smallest * scale)}px`;
    }
  }
}

const sizeOf = (element: Element) => parseFloat(getComputedStyle(element).fontSize);

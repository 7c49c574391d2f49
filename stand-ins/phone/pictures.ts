/** Pictures such as the phone takes or draws, as data addresses. */

type Paint = (context: CanvasRenderingContext2D) => void;

function draw(width: number, height: number, paint: Paint): string {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const context = canvas.getContext('2d');
  if (!context) throw new Error('This browser draws no pictures');
  context.fillStyle = 'white';
  context.fillRect(0, 0, width, height);
  context.fillStyle = 'black';
  paint(context);
  return canvas.toDataURL();
}

/** A sheet of paper with these lines on it. */
export const photograph = (...lines: readonly string[]): string =>
  draw(640, 288, (context) => {
    context.font = '32px sans-serif';
    for (const [place, line] of lines.entries()) context.fillText(line, 48, 80 + 72 * place);
  });

/** Pixels of the narrowest line. */
const unit = 8;

/** The content's bits in rows of black and white. They look like a code, but no scanner reads them. */
function drawBits(content: unknown, columns: number, rows: number, height: number, paint?: Paint): string {
  const bytes = new TextEncoder().encode(JSON.stringify(content));
  const bits = Array.from(bytes, (byte) => byte.toString(2).padStart(8, '0')).join('');
  return draw(columns * unit, rows * height * unit, (context) => {
    context.scale(unit, unit);
    for (let place = 0; place < columns * rows; place++) {
      if (bits[place % bits.length] === '1')
        context.fillRect(place % columns, Math.floor(place / columns) * height, 1, height);
    }
    paint?.(context);
  });
}

export const drawBarcode = (content: unknown): string => drawBits(content, 80, 1, 24);

/** The squares in three corners, by which scanners find a QR code. */
const corners = [
  [0, 0],
  [22, 0],
  [0, 22],
] as const;

export const drawQrCode = (content: unknown): string =>
  drawBits(content, 29, 29, 1, (context) => {
    for (const [x, y] of corners) {
      for (const [inset, colour] of ['white', 'black', 'white', 'black'].entries()) {
        const side = 9 - 2 * inset;
        context.fillStyle = colour;
        context.fillRect(x + inset - 1, y + inset - 1, side, side);
      }
    }
  });

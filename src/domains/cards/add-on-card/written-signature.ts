/** For who can't draw: the name in full, as a picture like the drawn ones. */
export function writtenSignature(name: string): string {
  const canvas = Object.assign(document.createElement('canvas'), { width: 700, height: 320 });
  const pen = canvas.getContext('2d');
  if (pen) {
    pen.font = 'italic 64px cursive';
    pen.textAlign = 'center';
    pen.fillText(name, canvas.width / 2, canvas.height * 0.65, canvas.width * 0.9);
  }
  return canvas.toDataURL();
}

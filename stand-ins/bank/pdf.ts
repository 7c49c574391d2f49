/** The file itself is plain ASCII: other signs go by their codes in the font's encoding. */
function escaped(words: string): string {
  const codeOf = (sign: string) => (sign === '•' ? 0x95 : sign.charCodeAt(0));
  return words
    .replace(/[\\()]/g, '\\$&')
    .replace(/[^ -~]/g, (sign) => `\\${codeOf(sign).toString(8).padStart(3, '0')}`);
}

/** A PDF of one page, with a title and lines of Western European text. */
export function pdfOf(title: string, lines: readonly string[]): Response {
  const text = (words: string) => `(${escaped(words)}) '`;
  const content = `BT /F1 18 Tf 28 TL 56 780 Td ${text(title)} /F1 11 Tf 18 TL ${lines.map(text).join(' ')} ET`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica /Encoding /WinAnsiEncoding >>',
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, index) => {
    const place = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const size = objects.length + 1;
  const table = `xref\n0 ${size}\n0000000000 65535 f \n${places.join('')}`;
  file += `${table}trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`;
  return new Response(file, { headers: { 'content-type': 'application/pdf' } });
}

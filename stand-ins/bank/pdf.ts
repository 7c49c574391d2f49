/** The file itself is plain ASCII: other signs go by their codes in the font's encoding. Those that it lacks are "?". */
function escaped(words: string): string {
  const codeOf = (sign: string) => (sign === '•' ? 0x95 : sign.charCodeAt(0));
  return words
    .replace(/(?!•)[\u0100-\uffff]/g, '?')
    .replace(/[\\()]/g, '\\$&')
    .replace(/[^ -~]/g, (sign) => `\\${codeOf(sign).toString(8).padStart(3, '0')}`);
}

const linesOnPage = 40;

/** A PDF with a title and lines of Western European text, on as many pages as they take. */
export function pdfOf(title: string, lines: readonly string[]): Response {
  const text = (words: string) => `(${escaped(words)}) '`;
  const pages = Array.from({ length: Math.max(1, Math.ceil(lines.length / linesOnPage)) }, (_, index) =>
    lines.slice(index * linesOnPage, (index + 1) * linesOnPage),
  );
  // Each page is an object before its content, and all come after the three that stand first.
  const places = pages.map((_, index) => 4 + 2 * index);
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Kids [${places.map((place) => `${place} 0 R`).join(' ')}] /Count ${pages.length} >>`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica /Encoding /WinAnsiEncoding >>',
    ...pages.flatMap((page, index) => {
      const content = `BT /F1 18 Tf 28 TL 56 780 Td ${text(title)} /F1 11 Tf 18 TL ${page.map(text).join(' ')} ET`;
      return [
        `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents ${5 + 2 * index} 0 R /Resources << /Font << /F1 3 0 R >> >> >>`,
        `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
      ];
    }),
  ];
  let file = '%PDF-1.4\n';
  const offsets = objects.map((object, index) => {
    const place = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const size = objects.length + 1;
  const table = `xref\n0 ${size}\n0000000000 65535 f \n${offsets.join('')}`;
  file += `${table}trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`;
  return new Response(file, { headers: { 'content-type': 'application/pdf' } });
}

/** The file in Base64, as services send it. */
export async function pdfBinary(title: string, lines: readonly string[]): Promise<string> {
  return Buffer.from(await pdfOf(title, lines).arrayBuffer()).toString('base64');
}

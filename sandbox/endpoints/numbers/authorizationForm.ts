/*
 * Writes a small PDF by hand: the text lines become a content stream, the stream is wrapped in
 * five numbered objects, and a table of their positions follows. Those positions must be exact,
 * since PDF readers find objects by them.
 */
import type { PortOrder } from '@/domain/numbers/ports/portOrder';

/** The letter with which an owner lets a number go, as a one-page PDF to sign. */
export function authorizationForm({ number, reference }: PortOrder): Buffer {
  const lines = [
    'Letter of authorization',
    `Number to transfer: ${number}`,
    `Reference: ${reference}`,
    'Account holder: ______________________________',
    'Signature: ______________________________  Date: ____________',
  ];
  // Shows one line of text, then moves 36 points down for the next.
  const text = lines.map((line) => `(${line}) Tj 0 -36 Td`).join('\n');
  const content = `BT /F1 14 Tf 72 700 Td\n${text}\nET`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 612 792] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ];
  let file = '%PDF-1.4\n';
  const offsets = objects.map((object, index) => {
    // Counting characters gives byte positions because latin1 writes one byte for each; the first
    // object starts at 9, after the header.
    const offset = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return offset;
  });
  const entries = offsets.map((offset) => `${String(offset).padStart(10, '0')} 00000 n \n`);
  // Object 0, the head of the free list, counts as well: five objects make a size of 6.
  const size = objects.length + 1;
  const table = `xref\n0 ${size}\n0000000000 65535 f \n${entries.join('')}`;
  const trailer = `trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`;
  return Buffer.from(file + table + trailer, 'latin1');
}

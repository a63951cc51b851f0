/**
 * The mobile network codes of the carriers, by which a phone's SIM and a carrier lookup name them.
 * An empty list: the registers attribute no code to that carrier alone.
 */
export const carrierNetworkCodes: Readonly<Record<string, readonly string[]>> = {
  'us-t-mobile': codes(
    '310120 310160 310200 310210 310220 310230 310240 310250 310260 310270 310310 310490 310660 310800 310830 311490 311870 311880 311940 312190 312250 312530',
  ),
  'us-att': codes(
    '310016 310070 310080 310090 310150 310170 310280 310380 310410 310670 310680 310950 311070 311090 311180 311190 312090 312670 312680 313030 313210',
  ),
  'us-verizon': codes(
    '310010 310012 310013 310350 310590-310599 310820 310890-310899 310910 311110 311270-311289 311390 311440 311480-311489 311590 311800 311810 312770',
  ),
  'ca-rogers': codes('302720 302721 302740 302741'),
  'ca-bell': codes('302250 302610 302640 302690'),
  'ca-telus': codes('302220 302221 302222 302360 302860'),
  'ca-freedom': codes('302491'),
  'uk-ee': codes('23430 23431 23432 23433 23434 23486'),
  'uk-o2': codes('23402 23410 23411'),
  'uk-vodafone': codes('23415 23477'),
  'uk-three': codes('23420'),
  'de-telekom': codes('26201 26206 26278'),
  'de-vodafone': codes('26202 26204 26209 26242 26243'),
  'de-o2': codes('26203 26205 26207 26208 26211 26212 26220'),
  'fr-orange': codes('20801 20802 20832 20891'),
  'fr-bouygues': codes('20820 20821 20826 20888'),
  'fr-free': codes('20815 20816 20835 20836'),
  'it-tim': codes('22201'),
  'es-movistar': codes('21405 21407 21438'),
  'es-vodafone': codes('21401 21406 21424 21437'),
  'nl-vodafone': codes('20404'),
  'nl-kpn': codes('20408 20410 20412 20469'),
  'be-proximus': codes('20601'),
  'be-orange': codes('20604 20610'),
  'ch-swisscom': codes('22801 22811'),
  'se-telia': codes('24001 24049'),
  'no-telenor': codes('24201 24212'),
  'pk-jazz': codes('41001'),
  'pk-zong': codes('41004'),
  'pk-telenor': codes('41006'),
  'pk-ufone': codes('41003'),
  'in-airtel': codes(
    '40402 40403 40406 40410 40416 40431 40440 40449 40490 40492-40498 40552-40556',
  ),
  'in-vi': codes(
    '40404 40407 40412 40419 40422 40423 40424 40456 40482 40487 40489 405750-405755 405799',
  ),
  'ae-eand': codes('42402'),
  'au-telstra': codes('50501 50511 50515 50539 50571 50572'),
  'au-optus': codes('50502 50536'),
  'au-vodafone': codes('50503 50507 50512'),
  'jp-docomo': codes('44010'),
  'jp-au': codes('44001 44050-44054'),
  'jp-softbank': codes('44000 44020 44021 44101'),
  'mx-telcel': codes('334020'),
  'mx-att': codes('334050'),
  'br-vivo': codes('72406 72410 72411 72423'),
  'br-claro': codes('72405 72438'),
  'br-tim': codes('72402 72403 72404 72454'),
  'fr-sfr': [],
  'it-windtre': [],
  'it-vodafone': [],
  'it-iliad': [],
  'es-orange': [],
  'in-jio': [],
  'ae-du': [],
};

/** Reads "310590-310599" as each code from the first to the second. */
function codes(list: string): readonly string[] {
  // A range in the text becomes several entries and a single code becomes one, and flatMap joins
  // them in the order written. Nothing sorts the result or drops duplicates, so a code listed
  // twice appears twice. The separator must be exactly one space: a second one would leave an
  // empty part, which Number reads as 0 and which would come out as the code "0". For the same
  // reason a carrier without codes is given [] in the table and not an empty text.
  return list.split(' ').flatMap((part) => {
    // A part without a hyphen leaves the second value undefined, so last falls back to first:
    // "302491" gives 302491 for both, and the range below has length 1.
    const [first, last = first] = part.split('-').map(Number) as [number, number?];
    // Both ends are included, hence the + 1: "40492-40498" has length 7 and gives 40492 up to
    // 40498. A range written backwards gives no codes and no error. The codes pass through numbers
    // on their way back to text, which would drop a leading zero, so this works only for codes
    // that start with another digit.
    return Array.from({ length: last - first + 1 }, (_, step) => String(first + step));
  });
}

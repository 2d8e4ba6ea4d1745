/**
 * Turns rows of code, name and dialling prefix into a lookup by country code.
 */
const countries = [
  ["ID", "Indonesia", "62"],
  ["MY", "Malaysia", "60"],
  ["TH", "Thailand", "66"],
  ["VN", "Vietnam", "84"],
  ["CN", "China", "86"],
];

export const countryList = Object.fromEntries(
  countries.map(([code, name, phone]) => [code, { name, phone, code }]),
);

import { requestMultipart } from "~/core/api/client";
import type { PinMode } from "./nextStep";

/** Sends each digit in a separate field, from "pincode[0]" to "pincode[5]". */
export const sendPin = (mode: PinMode, pin: string) =>
  requestMultipart(mode, Object.fromEntries([...pin].map((digit, place) => [`pincode[${place}]`, digit])));

import type { BackOffice } from "./backOffice.ts";

export const addInbox = (backOffice: BackOffice) => {
  backOffice.get("/api/ajaxCheckMsgs", (c) =>
    c.var.session.player
      ? c.json({ inboxCnt: 3, notiCnt: 0, memoblinkstate: true, notiblinkState: false })
      : c.json({ message: "Sesi berakhir, silahkan masuk" }, 401),
  );
};
